import { defineStore } from 'pinia';
import { ref } from 'vue';
import { canExitApp, exitApp } from '@/core/native/system';
import { BackPriority } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { lokiService } from '@/core/storage';
import ConsentMessage from './ConsentMessage.vue';

/** The user agreement: asked for at every start until it is accepted, and to be read at any time. */
export const useDisclaimers = defineStore('disclaimers', () => {
  const viewer = ref<'closed' | 'asking' | 'reading'>('closed');
  let accepted = () => {};

  function ask() {
    usePrompt().open({
      title: '温馨提示',
      body: ConsentMessage,
      blockBack: true,
      backPriority: BackPriority.consent,
      buttons: [
        { text: '不同意', keepsOpen: true, action: disagree },
        { text: '同意', isMain: true, action: agree },
      ],
    });
  }

  function agree() {
    viewer.value = 'closed';
    lokiService.setKey('disclaimersAgree', true);
    accepted();
  }

  /** Ends the app; where it cannot end itself, the question stays. */
  function disagree() {
    if (canExitApp()) exitApp();
    else if (viewer.value === 'asking') turnBack();
  }

  /** Asks for consent; resolves once it is given. */
  const showConfirm = () => new Promise<void>((resolve) => {
    accepted = resolve;
    ask();
  });

  /** Opens the agreement to be read, without a question. */
  function showDisclaimers() {
    viewer.value = 'reading';
  }

  /** Opens the agreement from the question, which comes back with an answer or when the reader turns back. */
  function readBeforeAnswer() {
    usePrompt().dialogs.find(({ body }) => body === ConsentMessage)?.close();
    viewer.value = 'asking';
  }

  function turnBack() {
    const wasAsking = viewer.value === 'asking';
    viewer.value = 'closed';
    if (wasAsking) ask();
  }

  return { viewer, showConfirm, showDisclaimers, readBeforeAnswer, turnBack, agree, disagree };
});
