// What svapp sets otherwise than the main app, whose settings are read first.
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.academy[window.appConf.serverType],
  domain_sv: window.appConf.subAppHosts.course[window.appConf.serverType], // where its courses are sold

  appKey: 'phone.svapp',
  packageName: 'com.qelv.svapp',
  packageType: 2, // 0 an app of its own, 1 part of a managed tablet, 2 inside the main app
  dataDirectory: 'svapp',
  dataDBName: 'svapp',
  appVersion: { version: '2.1.525200', no: 215252000, sno: 215252000, feature: '' },
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
