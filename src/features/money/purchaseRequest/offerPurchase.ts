import { h } from 'vue';
import { appConf } from '@/core/config/appConf';
import { runMode } from '@/core/config/runMode';
import type { HostName } from '@/core/config/hosts';
import { useNavigation } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { requestSV, showFailure, type ID, type RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { isCustomized } from '@/core/start/tablet';
import { openDownloadPage } from '@/device/outside';
import { openOrDownloadApp } from '@/device/siblingApp';
import type { CourseName } from '@/features/money/checkout/products';
import { chooseOption } from '@/ui/choices/chooseOption';
import ParentAppCode from './ParentAppCode.vue';

declare module '@/core/profile' {
  interface AppProfile {
    /** True if a managed tablet without the parents' app refers to the tablet's own store. Otherwise it shows the QR code for the parent's phone. */
    namesTabletStore?: boolean;
  }
}

/** For each course, the type of the message that asks the parents to buy it. */
const messageTypes: Record<CourseName, number> = { mathClearance: 11101, syncCourse: 11102, scoreCourse: 11103 };

const parentApp = 'com.qelv.marevo';

const byMainApp = 3;

/** True if a parent opened this app from the main app, and so can pay directly. */
export const isOpenedByParent = () => runMode() === 'inside' && useUser().user.hostType === byMainApp;

export interface Wish {
  course: CourseName;
  /** Id of the textbook course, if that is what the pupil wants. */
  teachCourseID?: ID;
  /** The host constant for the request, if it isn't the default one. */
  host?: HostName;
}

const parentAppCode = () =>
  h(ParentAppCode, { address: `${appConf.downloadPage}?p=${parentApp}`, text: '扫码下载MarevoAPP' });

/**
 * Shows the download QR code of the parents' app, because the app may be meant for another
 * phone. Resolves with true if the user wants it on this one.
 */
const isWantedHere = () => usePrompt().confirm({ body: parentAppCode, ok: '点击下载MarevoAPP', cancel: '知道了' });

/**
 * Starts the parents' app, or opens its download page; with `showsCode`, only after the QR code.
 * In the launcher of a managed tablet, only shows the QR code, for the parent's phone.
 */
export async function openParentApp({ showsCode = false } = {}) {
  if (runMode() === 'launcher') return usePrompt().alert({ body: parentAppCode, ok: '知道了' });
  await openOrDownloadApp({
    packageName: parentApp,
    installedAs: ['com.qelv.marevo2', parentApp],
    storeUrl: appConf.parentStoreUrl,
    async fetch() {
      if (isCustomized.value && useAppProfile().namesTabletStore)
        usePrompt().showTip('定制平板设备，请到OrvaneTovaro下载');
      else if (!showsCode || (await isWantedHere())) openDownloadPage(parentApp);
    },
  });
}

/** Shows the QR code first, even if the parents' app is installed here. */
async function showParentApp() {
  if (runMode() === 'launcher' || (await isWantedHere())) await openParentApp();
}

const showRegistration = () =>
  usePrompt().alert({
    body: () => h(ParentAppCode, { address: appConf.parentRegistration, text: '扫码注册家长账号并绑定孩子' }),
    ok: '知道了',
  });

/**
 * Sends the parents a message that asks them to buy a course. On success, offers to download the
 * parents' app. If the server rejects the request, offers to register a parent account. If there
 * is no reply, calls `again`, unless the pupil has stopped waiting.
 */
async function askParent({ course, teachCourseID, host }: Wish, again: () => Promise<void>) {
  const prompt = usePrompt();
  const { current } = useNavigation();
  let isWaiting = false;
  const answer = (title: string, body: string | undefined, ok: string) =>
    prompt.confirm({ title, body, ok, cancel: '知道了' });
  try {
    const { msg } = await prompt.loading.during(
      requestSV
        .jsonp('order/pushApplyPurchaseMsg', { _host: host, subTypeID: messageTypes[course], teachCourseID })
        .finally(() => {
          // The back key hides the loading indicator.
          isWaiting = Boolean(prompt.loadingText) && useNavigation().current === current;
        }),
    );
    if (await answer('购买课程申请发送成功', msg, '下载MarevoAPP')) await showParentApp();
  } catch (error) {
    const { kind, msg } = error as Partial<RequestFailure>;
    if (kind !== 'reply') {
      showFailure(error);
      if (kind === 'transport' && isWaiting) await again();
    } else if (await answer('购买课程申请发送失败', msg, '注册家长账号并绑定孩子')) await showRegistration();
  }
}

/**
 * Lets a pupil choose how to get a paid course: by asking the parents or with a course
 * card. If a parent opened the app, only the course card is offered.
 */
export async function offerPurchase(wish: Wish, useCard: () => unknown, title = '购买课程') {
  const choice = await chooseOption(title, [
    ...(isOpenedByParent() ? [] : [{ id: 'ask', name: '向家长发送购买课程申请' }]),
    { id: 'card', name: '课程卡激活课程' },
  ]);
  if (choice?.id === 'ask') await askParent(wish, () => offerPurchase(wish, useCard, title));
  if (choice?.id === 'card') await useCard();
}
