import { link, type Link } from '@/core/navigation';
import type { AccountInfo } from '@/core/session';

/** Returns the first screen after sign-in. svapp needs only a region and a grade, so a senior pupil without a stream goes home. */
export const firstPlace = ({ areaID, gradeID }: Partial<AccountInfo>): Link =>
  link(Number(areaID) && gradeID ? 'main.home' : 'single.setInfo');
