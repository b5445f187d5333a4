// Settings in which zor differs from the main app. The main app's settings are loaded first.
// Each server setting is a [production, test] pair. The test server is used only if `serverType` is 1.
const place = window.appConf.serverType === 1 ? 1 : 0;
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.teaching[place],
  domain_sv: window.appConf.subAppHosts.course[place], // the server that sells zor's services
  socket: window.appConf.subAppSocket[place],

  appKey: 'phone.Trevin',
  packageName: 'com.qelv.trevin',
  APPSTORE_URL: window.appConf.zorStoreUrl, // this app's App Store page, for updates on iPhones
  packageType: 2, // 0 standalone app, 1 part of a managed tablet, 2 inside the main app
  dataDirectory: 'Trevin',
  dataDBName: 'Trevin',
  appVersion: { version: '2.1.0.1226858', no: 2101226858, sno: 2101226858, feature: '' },
  // Demo videos on the offer of the help membership: a question's approach, its solution, and related lessons.
  helpVideos: ['https://media.example.com/idea.mp4', 'https://media.example.com/solution.mp4', 'https://media.example.com/lessons.mp4'],
  // Enable hot updates only if the native app verifies a package's origin before unpacking it.
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
