import { h } from 'vue';
import { useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { StageType } from '@/features/academy/reviewCourse/api';
import { takeFirstPhoto } from '@/features/school/photoSheet/takePhoto';

/** Names of the printed sheets, by learning stage of a chapter. Stages that are not listed have no printed sheet. */
const sheets: Record<number, string> = {
  [StageType.assessment]: '学情评估',
  [StageType.consolidation]: '题例学习、诊断练习',
  [StageType.synthesis]: '综合测试',
};
export const hasSheet = (type: number) => type in sheets;

const storeKey = 'shootTip';

/**
 * Explains which papers can be photographed, unless the pupil has turned the hint off
 * for this stage. Resolves with false if the dialog is dismissed.
 */
async function explain(type: number, course: string) {
  const known = lokiService.getUserKey<Record<number, true>>(storeKey);
  if (known?.[type]) return true;
  const sheet = () => h('span', { style: 'color: var(--accent)' }, sheets[type]);
  return new Promise<boolean>((resolve) => {
    usePrompt().open({
      title: '智能拍改提示',
      body: () => h('p', [`此功能支持《${course}》`, sheet(), '试卷的拍改,将本专题对应的试卷拍照上传即可智能批改。']),
      onDismissed: () => resolve(false),
      buttons: [
        {
          text: '不再提醒',
          action() {
            lokiService.setUserKey(storeKey, { ...known, [type]: true });
            resolve(true);
          },
        },
        { text: '知道了', isMain: true, action: () => resolve(true) },
      ],
    });
  });
}

/**
 * Returns a function that takes the first photo of a learning stage's sheet and then
 * opens the photo screen. Call `useShooting` in a screen's setup.
 */
export function useShooting() {
  const { go } = useScreenNavigation();
  return async ({ type, eid }: { type: number; eid?: ID }, scheduleID: ID, course: string) => {
    const src = await takeFirstPhoto('智能拍改', () => explain(type, course));
    // The consolidation stage has many papers, so no particular one is expected. The other stages have exactly one.
    if (src)
      await go('main.ias', {
        src,
        type: 2,
        typeID: type,
        scheduleID,
        eid: type === Number(StageType.consolidation) ? undefined : eid,
      });
  };
}
