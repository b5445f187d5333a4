import { utilsPlugin } from '@/core/native/utilsPlugin';
import { listOf, number, shape, text } from '@/core/requests';

export const settingsPackage = 'com.android.settings';
const storePackage = 'com.qelv.store';

export interface TabletApp {
  name: string;
  packageName: string;
  /** URL of the icon. */
  icon?: string;
}

const builtIn: TabletApp[] = [
  { name: '设置', packageName: settingsPackage },
  { name: 'Tovaro', packageName: storePackage },
];

const managedApps = listOf(shape({ name: text, icon: text, packageName: text, type: number, visibleType: number }));

/**
 * Returns the apps that the pupil may see, from the records of the tablet's management software.
 * If an app has several records, the one with the lowest `type` counts.
 */
function visibleApps(records: unknown): TabletApp[] {
  const apps = managedApps(records);
  const byPackage = new Map(
    [3, 2, 1].flatMap((type) => apps.filter((app) => app.type === type)).map((app) => [app.packageName, app]),
  );
  return [...byPackage.values()].filter(({ visibleType }) => visibleType === 1 || visibleType === 2);
}

/**
 * Returns `[app]` if the app is installed on the tablet, otherwise `[]`. The app store's package
 * name varies, so it is replaced with the name that is actually installed.
 */
async function installed(app: TabletApp): Promise<TabletApp[]> {
  const isStore = app.packageName === storePackage;
  const { status, msg } = await utilsPlugin
    .checkAppInstall(app.packageName, !isStore)
    .catch(() => ({ status: 1, msg: '' }));
  if (status !== 0) return [];
  return [isStore ? { ...app, packageName: msg || app.packageName } : app];
}

export async function getApps(): Promise<TabletApp[]> {
  const managed = visibleApps(await utilsPlugin.getAppData());
  return (await Promise.all([...builtIn, ...managed].map(installed))).flat();
}
