export { courseHosts as hosts } from '@/features/account/pupilSignIn/courseHosts';
