export { courseHosts as hosts } from '@/features/pupilSignIn/courseHosts';
