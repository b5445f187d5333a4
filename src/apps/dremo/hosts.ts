import type { HostRow } from '@/core/config/hosts';
import { courseHosts } from '@/features/account/pupilSignIn/courseHosts';

export const hosts: HostRow[] = [
  ...courseHosts,
  { name: 'SVWEB_HOST', domain: 'academy', word: 'teachCourse' },
  { name: 'SVWEBC_HOST', domain: 'academy', word: 'croom' },
  { name: 'CC_HOST', domain: 'academy', word: 'courseCenter' },
];
