interface CachingService {
  clearCache?: () => void;
}

const services: CachingService[] = [];

/** Registry of the services that cache account data, so that all can be cleared on sign-out or a lost session. */
export const serviceManager = {
  addService(service: CachingService) {
    services.push(service);
  },
  clearCache() {
    for (const service of services) service.clearCache?.();
  },
};
