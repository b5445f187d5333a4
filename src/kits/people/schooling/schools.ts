import { id, listOf, number, shape, text, type Clean } from '@/core/requests';

const school = shape({ id, name: text, schoolTypeID: number });
export const schoolList = shape({ school: listOf(school) });
export type School = Clean<typeof school>;
