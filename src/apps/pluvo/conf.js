// Settings in which Pluvo differs from the main app. The main app's settings are loaded first.
// Each server setting is a [production, test] pair. The test server is used only if `serverType` is 1.
const place = window.appConf.serverType === 1 ? 1 : 0;
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.course[place],
  domain_sv: window.appConf.subAppHosts.course[place],
  socket: window.appConf.subAppSocket[place],

  appKey: 'phone.svapp_pluvo',
  packageName: 'com.qelv.pluvo',
  APPSTORE_URL: window.appConf.pluvoStoreUrl, // this app's App Store page, for updates on iPhones
  packageType: 2, // 0 standalone app, 1 the launcher edition on the maker's tablets, 2 inside the main app
  managerToken: '', // sign-in token for a managed tablet that cannot get one from its device manager
  dataDirectory: 'pluVo',
  dataDBName: 'pluVo',
  appVersion: { version: '1.4.1226858', no: 141226858, sno: 141226858, feature: '' },
  documentPage: '/op/view.aspx',
  // Enable hot updates only if the native app verifies a package's origin before unpacking it.
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
