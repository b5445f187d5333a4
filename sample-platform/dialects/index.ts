import type { Dialect } from './dialect';
import { dremo } from './dremo';
import { marevo } from './marevo';
import { pluvo } from './pluvo';
import { svapp } from './svapp';
import { zor } from './zor';

/** By the key that each app names in its calls. */
export const dialects: Record<string, Dialect> = {
  'phone.parents': marevo,
  'phone.svapp_pluvo': pluvo,
  'phone.svapp_dremo': dremo,
  'phone.svapp': svapp,
  'phone.Trevin': zor,
};
