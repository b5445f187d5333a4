import { Download, ReceiptText, RefreshCw, Settings, Share2, ShieldCheck, Ticket, Wallet } from '@lucide/vue';
import { runMode } from '@/core/config/runMode';
import { isWeiXin } from '@/core/native/environment';
import { link } from '@/core/navigation';
import { openParentApp } from '@/features/money/purchaseRequest/offerPurchase';
import type { MeRow } from './MeTab.vue';

interface AccountRowsOptions {
  /** False hides orders and coupons, e.g. for teachers. */
  buys?: boolean;
  /** Opens the settings of a managed tablet. */
  openSettings?: () => unknown;
}

/** Returns two groups of menu rows for the "me" tab. The first has orders, earnings and sharing; the second has settings and updates. */
export const accountRows = ({ buys = true, openSettings }: AccountRowsOptions = {}): MeRow[][] => [
  [
    ...(buys ? [{ title: '我的订单', icon: ReceiptText, to: link('main.mineOrder') }] : []),
    { title: '我的贡献', icon: Wallet, to: link('main.account') },
    ...(buys ? [{ title: '优惠券', icon: Ticket, to: link('main.coupon') }] : []),
    { title: '分享课程', icon: Share2, to: link('main.invite') },
  ],
  [
    { title: '安全设置', icon: ShieldCheck, to: link('main.mineSetting') },
    ...(runMode() === 'inside'
      ? []
      : [{ title: '下载Marevo', icon: Download, to: () => openParentApp({ showsCode: true }) }]),
    ...(openSettings && runMode() === 'launcher' && !isWeiXin()
      ? [{ title: '系统设置', icon: Settings, to: openSettings }]
      : []),
    ...(runMode() === 'inside' || isWeiXin()
      ? []
      : [{ title: '版本更新', icon: RefreshCw, to: link('main.checkUpdate') }]),
  ],
];
