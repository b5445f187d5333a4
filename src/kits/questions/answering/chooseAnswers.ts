import { usePrompt } from '@/core/prompt';
import type { Question } from '@/kits/questions/question/question';

/**
 * Asks the user which answer to keep when this device and another one have conflicting
 * answers. Resolves with undefined if the dialog is dismissed.
 */
export const chooseSide = (what: string) =>
  new Promise<'here' | 'elsewhere' | undefined>((resolve) => {
    usePrompt().open({
      title: '答案不一致',
      body: `${what}在别处也作答过，保留哪一份答案？`,
      blockBack: true,
      buttons: [
        { text: '别处的答案', action: () => resolve('elsewhere') },
        { text: '这里的答案', isMain: true, action: () => resolve('here') },
      ],
      onDismissed: () => resolve(undefined),
    });
  });

export function chooseAnswers(rivals: ReadonlyMap<number, Question>) {
  const numbers = [...rivals].sort(([one], [other]) => one - other).map(([index, { exerNo }]) => exerNo || index + 1);
  return chooseSide(`第${numbers.join('、')}题`);
}

/**
 * Asks the user whether to hand in although the app could not check for answers from
 * other devices. Handing in would overwrite any such answers.
 */
export const askUnchecked = () =>
  usePrompt().confirm({
    body: '暂时无法查看别处是否也作答过。现在提交，会以这里的答案为准。',
    ok: '仍要提交',
    cancel: '稍后再交',
  });
