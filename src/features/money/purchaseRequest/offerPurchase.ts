import { h } from 'vue';
import { appConf } from '@/core/config/appConf';
import { edition } from '@/core/config/edition';
import type { HostName } from '@/core/config/hosts';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, requestSV, showFailure, type ID } from '@/core/requests';
import { useUser } from '@/core/session';
import { openOrFetchApp } from '@/device/siblingApp';
import type { CourseName } from '@/features/money/checkout/products';
import { chooseOption } from '@/ui/choices/chooseOption';
import ParentAppCode from './ParentAppCode.vue';

/** The message that a parent gets, by the course that is wished for. */
const messageTypes: Record<CourseName, number> = { mathClearance: 11101, syncCourse: 11102, scoreCourse: 11103 };

const parentApp = 'com.qelv.marevo';

const byMainApp = 3;

/** A parent has opened this app from the main one, and can pay at once. */
export const isWithParent = () => edition() === 'inside' && useUser().user.hostType === byMainApp;

export interface Wish {
  course: CourseName;
  /** The textbook that the course is for. */
  teachCourseID?: ID;
  /** The platform's prefix, where it is not the usual one. */
  host?: HostName;
}

const parentAppCode = () => h(ParentAppCode, { address: `${appConf.downloadPage}?p=${parentApp}`, text: '扫码下载MarevoAPP' });

/** Starts or fetches the parents' app; a pupil's managed tablet shows a parent's phone where it is. */
export async function openParentApp() {
  if (edition() === 'launcher') return usePrompt().alert({ body: parentAppCode, ok: '知道了' });
  await openOrFetchApp({ packageName: 'com.qelv.marevo2', fetchedAs: parentApp, storeUrl: appConf.parentStoreUrl });
}

/** Asks first: it may be another phone that is to have it. */
async function showParentApp() {
  if (edition() === 'launcher') return openParentApp();
  if (await usePrompt().confirm({ body: parentAppCode, ok: '点击下载MarevoAPP', cancel: '知道了' })) await openParentApp();
}

const showRegistration = () => usePrompt().alert({
  body: () => h(ParentAppCode, { address: appConf.parentRegistration, text: '扫码注册家长账号并绑定孩子' }), ok: '知道了',
});

/** Asks the parents to buy a course; what they need for it is a step away. */
async function askParent({ course, teachCourseID, host }: Wish) {
  const prompt = usePrompt();
  const answer = (title: string, body: string | undefined, ok: string) => prompt.confirm({ title, body, ok, cancel: '知道了' });
  try {
    const { msg } = await prompt.loading.during(requestSV.jsonp('order/pushApplyPurchaseMsg', { _host: host, subTypeID: messageTypes[course], teachCourseID }));
    if (await answer('购买课程申请发送成功', msg, '下载MarevoAPP')) await showParentApp();
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'reply') return showFailure(error);
    if (await answer('购买课程申请发送失败', error.msg, '注册家长账号并绑定孩子')) await showRegistration();
  }
}

/**
 * What a pupil can do for a course that has to be bought: ask the parents, or use a course
 * card. With a parent there is nobody to ask.
 */
export async function offerPurchase(wish: Wish, useCard: () => unknown, title = '购买课程') {
  const choice = await chooseOption(title, [
    ...(isWithParent() ? [] : [{ id: 'ask', name: '向家长发送购买课程申请' }]),
    { id: 'card', name: '课程卡激活课程' },
  ]);
  if (choice?.id === 'ask') await askParent(wish);
  if (choice?.id === 'card') await useCard();
}
