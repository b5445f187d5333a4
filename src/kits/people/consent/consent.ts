import { h } from 'vue';
import { canExitApp, exitApp } from '@/core/native/system';
import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { useProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { lokiService } from '@/core/storage';
import AgreementViewer from './AgreementViewer.vue';
import ConsentMessage from './ConsentMessage.vue';

// The viewer comes with the app: the question must not depend on a script that may not arrive.
const read = (isAsking: boolean) => useOverlays().open(async () => ({ default: AgreementViewer }), { isAsking });

/** Opens the agreement to be read, without a question. */
export const showDisclaimers = () => void read(false);

/** Asks once; resolves with true for consent, with false when the user wants to read the agreement first. */
const ask = () => new Promise<boolean>((resolve) => {
  const dialog = usePrompt().open({
    title: useProfile().terms.title,
    body: () => h(ConsentMessage, { onRead: dialog.close }),
    dismissed: () => resolve(false),
    blockBack: true,
    backPriority: BackPriority.consent,
    buttons: [
      // Where the app cannot end itself, the question stays.
      { text: '不同意', keepsOpen: true, action: () => canExitApp() && exitApp() },
      { text: '同意', isMain: true, action: () => resolve(true) },
    ],
  });
});

/** Asks for consent, in the question or below the agreement, until it is given; only once on a device. */
export async function showConfirm() {
  if (lokiService.getKey('disclaimersAgree')) return;
  while (!(await ask() || await read(true)));
  lokiService.setKey('disclaimersAgree', true);
}
