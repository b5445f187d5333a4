import { shallowRef } from 'vue';
import { usePolling } from '@/core/polling';
import { usePrompt } from '@/core/prompt';
import { untilSignOut } from '@/core/storage';
import type { Chat } from '@/features/messages/chat';
import type { ID } from '@/core/requests';
import { usePage } from '@/ui/frame/usePage';
import { findTutor, getTutor, tutorChat, type Tutor } from './api';

const tutor = untilSignOut<Tutor>();

const every = 3000;
const patience = 30_000;

/** Finds the pupil's tutor and creates the chat. While a tutor is being assigned, polls for up to 30 s. */
export function useTutor() {
  const chat = shallowRef<Chat<ID> | undefined>(tutor.value && tutorChat(tutor.value));
  const hasGivenUp = shallowRef(false);
  let begun = 0;

  function meet(found: Tutor) {
    check.stop();
    tutor.value = found;
    chat.value = tutorChat(found, found);
  }

  const check = usePolling({
    every,
    ask: getTutor,
    take: meet,
    fail() {
      if (Date.now() - begun < patience) return;
      check.stop();
      hasGivenUp.value = true;
      usePrompt().showTip('网络链接失败');
    },
  });

  const page = usePage(async (isCurrent) => {
    if (chat.value) return;
    hasGivenUp.value = false;
    const found = await findTutor();
    if (!isCurrent()) return;
    if (found) return meet(found);
    begun = Date.now();
    check.start();
  });

  return { tutor, chat, page, hasGivenUp };
}
