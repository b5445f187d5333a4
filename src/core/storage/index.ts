export { deviceStore } from './deviceStore';
export { localStorage, tabStorage } from './localStorage';
export { currentAccountID, lokiService } from './lokiService';
export { serviceManager } from './serviceManager';
export { storedNextScreenData, untilSignOut } from './untilSignOut';
