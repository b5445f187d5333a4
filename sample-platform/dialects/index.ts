import type { Dialect } from './dialect';
import { dremo } from './dremo';
import { marevo } from './marevo';
import { pluvo } from './pluvo';
import { svapp } from './svapp';
import { zor } from './zor';

/** The apps, by the key that each sends in the `app` parameter. With `hasTextStatus`, the replies' `status` is a string, such as "0". */
export const apps: Record<string, { name: string; dialect: Dialect; hasTextStatus?: boolean }> = {
  'phone.parents': { name: 'marevo', dialect: marevo },
  'phone.svapp_pluvo': { name: 'pluvo', dialect: pluvo },
  'phone.svapp_dremo': { name: 'dremo', dialect: dremo },
  'phone.svapp': { name: 'svapp', dialect: svapp, hasTextStatus: true },
  'phone.Trevin': { name: 'zor', dialect: zor },
};
