import { h } from 'vue';
import { canExitApp, exitApp } from '@/core/native/system';
import { useOverlays } from '@/core/overlays';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { lokiService } from '@/core/storage';
import AgreementViewer from './AgreementViewer.vue';
import ConsentMessage from './ConsentMessage.vue';

// Opens the agreement. Its viewer is imported statically, so that asking for consent doesn't depend on a chunk that may fail to load.
const read = (isAsking: boolean) => useOverlays().open(async () => ({ default: AgreementViewer }), { isAsking });

/** Opens the agreement for reading, without asking for consent. */
export const showDisclaimers = () => void read(false);

/** Shows the consent dialog. Resolves with true on consent, or false if the user wants to read the agreement first. */
const ask = () =>
  new Promise<boolean>((resolve) => {
    const dialog = usePrompt().open({
      title: useAppProfile().terms.title,
      body: () => h(ConsentMessage, { onRead: dialog.close }),
      onDismissed: () => resolve(false),
      blockBack: true,
      buttons: [
        {
          text: '不同意',
          keepsOpen: true,
          action: () => (canExitApp() ? exitApp() : usePrompt().showTip('同意后才能使用')),
        },
        { text: '同意', isMain: true, action: () => resolve(true) },
      ],
    });
  });

/**
 * Asks for consent to the user agreement until it is given, alternating between the dialog and
 * the full text. Consent is stored, so it is needed only once per device.
 */
export async function showConfirm() {
  if (lokiService.getKey('disclaimersAgree')) return;
  while (!((await ask()) || (await read(true))));
  lokiService.setKey('disclaimersAgree', true);
}
