// What Pluvo sets otherwise than the main app, whose settings are read first.
// Of each pair of servers the first is for production, also where serverType is neither 0 nor 1.
const place = window.appConf.serverType === 1 ? 1 : 0;
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.course[place],
  domain_sv: window.appConf.subAppHosts.course[place],
  socket: window.appConf.subAppSocket[place],

  appKey: 'phone.svapp_pluvo',
  packageName: 'com.qelv.pluvo',
  packageType: 2, // 0 an app of its own, 1 the launcher edition of the maker's tablets, 2 inside the main app
  managerToken: '', // for managed tablets that cannot say who uses them
  dataDirectory: 'pluVo',
  dataDBName: 'pluVo',
  appVersion: { version: '1.4.1226858', no: 141226858, sno: 141226858, feature: '' },
  documentPage: '/op/view.aspx',
  // Only for a native app that checks who has made a package before it unpacks it.
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
