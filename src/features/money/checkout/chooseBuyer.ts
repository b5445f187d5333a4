import { h, ref } from 'vue';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { useFamily } from '@/kits/pupil';
import BuyerChoice from './BuyerChoice.vue';

/** Asks which child a course is for if there are several, with `first` preselected. Resolves with undefined if the parent cancels. */
export async function chooseBuyer(first = useFamily().childS): Promise<ID | undefined> {
  const prompt = usePrompt();
  const { children } = useFamily();
  if (!children.length) prompt.showTip('请添加孩子');
  const chosen = ref(first?.uid);
  if (children.length < 2) return chosen.value;
  const isChosen = await prompt.confirm({
    title: '请选择孩子',
    body: () =>
      h(BuyerChoice, {
        children: children,
        modelValue: chosen.value,
        'onUpdate:modelValue': (uid?: ID) => {
          chosen.value = uid;
        },
      }),
  });
  return isChosen ? chosen.value : undefined;
}
