import { applyServerProfile, appConf, choosesServerProfile, serverProfiles } from '@/core/config/appConf';
import type { StateName } from '@/core/navigation';
import { localStorage } from '@/core/storage';
import { needsWelcome } from '@/features/account/welcome/needsWelcome';

/** Returns the first state to show: the server chooser, the welcome slides or the sign-in. */
export function firstScreen(): StateName {
  if (choosesServerProfile()) {
    if (appConf.loginState === 'goodEducation') return 'goodEducation';
    const name = localStorage.get('appName');
    const profile = serverProfiles().find(({ key, appName }) => name && (key === name || appName === name));
    if (!profile) return 'selectLogin';
    applyServerProfile(profile);
    return appConf.loginState;
  }
  return needsWelcome() ? 'single.welcomePage' : appConf.loginState;
}
