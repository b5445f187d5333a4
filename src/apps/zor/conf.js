// What zor sets otherwise than the main app, whose settings are read first.
// Of each pair of servers the first is for production, also where serverType is neither 0 nor 1.
const place = window.appConf.serverType === 1 ? 1 : 0;
Object.assign(window.appConf, {
  domain: window.appConf.subAppHosts.teaching[place],
  domain_sv: window.appConf.subAppHosts.course[place], // where its services are sold
  socket: window.appConf.subAppSocket[place],

  appKey: 'phone.Trevin',
  packageName: 'com.qelv.trevin',
  packageType: 2, // 0 an app of its own, 1 part of a managed tablet, 2 inside the main app
  dataDirectory: 'Trevin',
  dataDBName: 'Trevin',
  appVersion: { version: '2.1.0.1226858', no: 2101226858, sno: 2101226858, feature: '' },
  // Show what a member is told of a question: its idea, its solution, lessons about it.
  helpVideos: ['https://media.example.com/idea.mp4', 'https://media.example.com/solution.mp4', 'https://media.example.com/lessons.mp4'],
  hotUpdates: 0,
  openRemote: 0,
  isTest: 0,
});
