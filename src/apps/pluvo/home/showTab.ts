import { useNavigation } from '@/core/navigation';
import { untilSignOut } from '@/core/storage';

/** The home screen's tab, remembered until the app is closed or the user signs out. */
export const keptTab = untilSignOut<'home' | 'course' | 'me'>();

/** Opens the home screen on the given tab. */
export function showTab(name: NonNullable<typeof keptTab.value>) {
  keptTab.value = name;
  return useNavigation().goIndex();
}
