import { hasNative } from '@/core/native/channel';
import { usePrompt } from '@/core/prompt';

/** Shows a dialog explaining that online payment isn't available here (iOS or a browser). */
export const tellWhereToPay = () =>
  void usePrompt().alert(
    hasNative()
      ? { body: '抱歉，苹果系统暂不支持支付购买服务', ok: '知道了' }
      : { body: '抱歉，微信端暂不支持支付购买服务，请前往MarevoAPP客户端购买', ok: '关闭' },
  );
