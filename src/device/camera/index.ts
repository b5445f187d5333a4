export { $camera } from './camera';
export type { CameraOptions } from './picture';
export { cropImage } from './crop';
