import { expect, it } from 'vitest';
import type { Feature } from '@/core/navigation';
import { createStateTable } from '@/core/navigation/stateTable';

const lists = import.meta.glob<{ features: Feature[] }>('./*/features.ts');

// The timeout is long because the first case loads nearly all modules.
it.each(Object.entries(lists))(
  '%s declares each state once and gives it a screen',
  async (_list, load) => {
    const { features } = await load();
    const { byName, shownBy } = createStateTable(features, {});
    expect([...byName.values()].filter((state) => !shownBy(state).screen).map(({ name }) => name)).toEqual([]);
  },
  90_000,
);
