import { usePrompt } from '@/core/prompt';
import type { Question } from '@/kits/questions/question/question';

/** The same questions were answered here and elsewhere: the person says which answers count. Nothing where the question was taken away. */
export const chooseAnswers = (rivals: ReadonlyMap<number, Question>) => new Promise<'here' | 'elsewhere' | undefined>((resolve) => {
  const numbers = [...rivals].sort(([one], [other]) => one - other).map(([index, { exerNo }]) => exerNo || index + 1);
  usePrompt().open({
    title: '答案不一致',
    body: `第${numbers.join('、')}题在别处也作答过，保留哪一份答案？`,
    blockBack: true,
    buttons: [
      { text: '别处的答案', action: () => resolve('elsewhere') },
      { text: '这里的答案', isMain: true, action: () => resolve('here') },
    ],
    dismissed: () => resolve(undefined),
  });
});
