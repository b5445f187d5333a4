import type { Dialect } from './dialect';

export const marevo: Dialect = {
  'tms/exam/getExaminationList': { takes: ({ year }) => Number(year) > 2000 },
};
