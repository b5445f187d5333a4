export { deviceStore } from './deviceStore';
export { handOver, keptHandOver } from './handOver';
export { localStorage } from './localStorage';
export { currentAccount, lokiService } from './lokiService';
export { serviceManager } from './serviceManager';
