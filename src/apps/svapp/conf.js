// Settings in which svapp differs from the main app. The main app's settings are loaded first.
// Each server setting is a [production, test] pair. The test server is used only if `serverType` is 1.
const place = window.appConf.serverType === 1 ? 1 : 0;
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.academy[place],
  domain_sv: window.appConf.subAppHosts.course[place], // the server that sells svapp's courses

  appKey: 'phone.svapp',
  packageName: 'com.qelv.svapp',
  APPSTORE_URL: 'itms-apps://apps.example.com/app/svapp', // this app's App Store page, for updates on iPhones
  packageType: 2, // 0 standalone app, 1 part of a managed tablet, 2 inside the main app
  dataDirectory: 'svapp',
  dataDBName: 'svapp',
  appVersion: { version: '2.1.525200', no: 215252000, sno: 215252000, feature: '' },
  // Enable hot updates only if the native app verifies a package's origin before unpacking it.
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
