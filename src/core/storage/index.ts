export { localStorage } from './localStorage';
export { lokiService } from './lokiService';
export { serviceManager } from './serviceManager';
export { data } from './data';
