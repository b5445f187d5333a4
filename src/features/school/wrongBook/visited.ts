import type { ID } from '@/core/requests';
import { untilSignOut } from '@/core/storage';

/** Ids of the wrong questions viewed since leaving the list. The list refreshes these rows on return, as they may now be reviewed. */
export const visited = untilSignOut<ID[]>();
