import { usePrompt } from '@/core/prompt';
import { localStorage } from '@/core/storage';
import type { AnswerSheetOptions } from '@/features/school/answerSheet/options';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

const hint = 'correctSubmitPoint';

/** Shows a hint on where to resume a saved class test. Resolves with false if the dialog is dismissed. */
const tellWhere = () =>
  new Promise<boolean>((resolve) => {
    usePrompt().open({
      body: '你可以在“班测记录”中继续作答',
      buttons: [
        {
          text: '不再提醒',
          action: () => {
            localStorage.set(hint, 1);
            resolve(true);
          },
        },
        { text: '确定', isMain: true, action: () => resolve(true) },
      ],
      onDismissed: () => resolve(false),
    });
  });

export const answeringWork: AnswerSheetOptions = {
  load: async (params) => (await import('./loadPaper')).loadPaper(params),
  maySave: async (scene) => (scene === AnswerSceneCode.classTest && !localStorage.get(hint) ? tellWhere() : true),
  marksPartlyAnswered: true,
};
