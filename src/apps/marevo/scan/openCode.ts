import { useAppState } from '@/core/launcher/appState';
import { isIOS } from '@/core/native/environment';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, maybe, requestP, RequestFailure } from '@/core/requests';
import { SchoolStage } from '@/core/session';
import { requestPV, useFamily } from '@/kits/pupil';
import { openResource } from '@/kits/resources';
import { isVideo, scannedContent, videoOf, type ScannedContent } from '@/kits/resources/scannedContent';
import { bindingOffer, scannedAccount, testTarget } from './contents';

const noChild = '请添加孩子';

/** Looks up the account behind a scanned binding QR code. Returns a function that opens the screen that offers to bind that account. */
async function findAccount(text: string) {
  const account = dataOf(bindingOffer, await requestP.jsonp('user/BingScan', { code: text }));
  return () => {
    scannedAccount.value = account;
    return useNavigation().go('main.qrCodeRelate', { code: text });
  };
}

async function offerCourse() {
  const child = useFamily().childS;
  if (!child) return usePrompt().showTip(noChild);
  const wantsIt = await usePrompt().confirm({
    body: '您还未购买课程，无法扫描查看辅材课程资源，购买课程学习所有课程',
    cancel: '知道了',
    ok: '购买课程',
  });
  if (wantsIt)
    await useNavigation().go('main.buyIntroduce', { type: Number(child.schoolTypeID) === SchoolStage.senior ? 0 : 1 });
}

const invalid = async () => usePrompt().showTip('扫描二维码无效');

async function openContent(content?: ScannedContent) {
  const video = content && videoOf(content);
  if (video) return openResource({ ...video, itype: 'video' });
  if (!content || isVideo(content)) return invalid();
  if (isIOS()) return usePrompt().alert({ body: '抱歉，苹果端暂不支持扫码答题，功能在紧急开发中', ok: '知道了' });
  const child = useFamily().childS;
  if (!child) return usePrompt().showTip(noChild);
  if (!content.diagnosis) return invalid();
  const [state, params] = testTarget(content.diagnosis);
  return useAppState().goPluvo(state, { ...params, ssk: child.ssk });
}

interface Rules {
  /** The scanned text as it is sent to the platform. */
  code: string;
  open: (content?: ScannedContent) => Promise<unknown>;
  /** Handlers by error status, which return a function like `findTarget`. Any other error is shown to the user. */
  refusals: Record<number, (text: string) => Promise<() => unknown>>;
}

/** Looks up what a scanned code stands for. Returns a function that opens it. */
async function findTarget(text: string, { code, open, refusals }: Rules) {
  try {
    const { data } = await requestPV.jsonp('scan/parentScanQrcode', { code });
    return () => open(maybe(scannedContent)(data));
  } catch (error) {
    const answer = error instanceof RequestFailure && refusals[error.status ?? 0];
    if (!answer) throw error;
    return answer(text);
  }
}

/** Opens the target of a scanned code: an account to bind, a video or a test. */
export async function openCode(text: string) {
  const refusals = { 66: async () => offerCourse, 72: findAccount };
  const navigation = useNavigation();
  const start = navigation.current;
  const open = await findTarget(text, { code: encodeURI(text), open: openContent, refusals });
  if (navigation.current === start) await open();
}

/** Like `openCode`, but accepts only an account's binding code. */
export async function openBindingCode(text: string) {
  const target = findTarget(text, { code: text, open: invalid, refusals: { 72: findAccount } });
  const open = await usePrompt().loading.toOpen(target);
  await open();
}
