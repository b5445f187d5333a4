export { deviceStore } from './deviceStore';
export { nextScreenData, storedNextScreenData } from './nextScreenData';
export { localStorage } from './localStorage';
export { currentAccountID, lokiService } from './lokiService';
export { serviceManager } from './serviceManager';
