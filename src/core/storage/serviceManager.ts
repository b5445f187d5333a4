interface CachingService {
  clearCache?: () => void;
}

const services: CachingService[] = [];

/** Knows every service that caches a parent's data, to empty them all at sign-out and on a lost session. */
export const serviceManager = {
  addService(service: CachingService) {
    services.push(service);
  },
  clearCache() {
    for (const service of services) service.clearCache?.();
  },
};
