export * from './files';
export * from './transfer';
export { pickDocuments } from './documents';
export { saveImageDataToFile } from './gallery';
