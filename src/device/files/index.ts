export * from './dataUrl';
export * from './files';
export * from './transfer';
export { saveImageDataToFile } from './gallery';
export { stallTimer } from './stallTimer';
