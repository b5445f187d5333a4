import { expect, it } from 'vitest';
import type { Feature } from '@/core/navigation';
import { createStateTable } from '@/core/navigation/stateTable';

const lists = import.meta.glob<{ features: Feature[] }>('./*/features.ts');

// The first one loads nearly all modules.
it.each(Object.entries(lists))('%s fits together: each state once, also among those still to be built', async (_list, load) => {
  const { features } = await load();
  expect(() => createStateTable(features, {})).not.toThrow();
}, 90_000);
