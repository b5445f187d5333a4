// Settings in which Dremo differs from the main app. The main app's settings are loaded first.
// Each server setting is a [production, test] pair. The test server is used only if `serverType` is 1.
const place = window.appConf.serverType === 1 ? 1 : 0;
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.course[place],
  domain_sv: window.appConf.subAppHosts.course[place],
  socket: window.appConf.subAppSocket[place],

  appKey: 'phone.svapp_dremo',
  packageName: 'com.qelv.dremo',
  APPSTORE_URL: 'itms-apps://apps.example.com/app/dremo', // this app's App Store page, for updates on iPhones
  packageType: 2, // 0 standalone app, 1 part of a managed tablet, 2 inside the main app
  dataDirectory: 'dremo',
  dataDBName: 'dremo',
  appVersion: { version: '1.1.1226858', no: 111226858, sno: 111226858, feature: '' },
  // Enable hot updates only if the native app verifies a package's origin before unpacking it.
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
