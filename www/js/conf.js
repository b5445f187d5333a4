// The settings of this installation. Edit and reload: the app needs no new build.
// Every address is a scheme and a host without a slash at the end, unless a comment says otherwise.
window.appConf = {
  // The two platforms.
  domain: 'https://classroom.example.com',
  domain_sv: 'https://academy.example.com',
  serverType: 0, // 0 production servers, 1 test servers

  // This app.
  appKey: 'phone.parents',
  packageName: 'com.qelv.marevo',
  dataDirectory: 'Marevo', // the folder on a phone for what the app downloads
  dataDBName: 'Marevo', // what the app stores is found by this name: a new one signs everybody out
  childPassword: '780915', // the first password of an account that a parent creates for a child
  loginState: 'single.login', // where somebody without an account begins; 'goodEducation': in a partner's page
  terminalType: 0, // 0 native app, 1 browser, 2 the messaging app's browser
  isTest: 0, // 1: choose the server profile at the first start
  openHanvonPen: false, // handwritten answers: on the phone's own pad, where it has one
  cropsInApp: false, // Android: the app cuts pictures itself, as on an iPhone
  courseCentre: 0, // 1: home has a tab for the academy's courses
  appVersion: { version: '2.5.2.1952', no: 2521952, sno: 2521952, feature: '' },

  // 1: load the app's files from remoteUrl (HTTPS, or this machine).
  openRemote: 0,
  remoteUrl: 'https://code.example.com',

  // Services beside the platforms.
  SD_HOST: '', // a partner's texts and courses for parents, with a slash at the end; empty: not offered
  UPLOAD_HOST: 'https://upload.example.com/index.php?r=file/upload',
  // Where pictures, voice and files are kept. An empty credentialsUrl: the academy platform hands out the credentials.
  objectStore: {
    endpoint: 'https://store.example.com',
    bucket: 'qelv',
    publicUrl: 'https://files.example.com',
    credentialsUrl: '',
  },
  signingHost: 'https://signing.example.com', // signs uploads for accounts whose partner has a store of its own
  lessonHosts: ['https://lessons.example.com'], // the only ones whose players are shown
  pptViewHost: 'https://viewer.example.com', // shows documents, unless the platform names another host
  documentPage: '/op/embed.aspx/', // its page for them
  printHosts: ['https://print.example.com', 'https://print.test.example.com'], // lay out booklets of questions, by serverType
  socket: 'https://push.example.com:9866',
  agreementHost: 'https://shop.example.com/index.php',
  academySite: 'academy.example.com', // where courses are studied on a computer
  pluvoStoreUrl: 'itms-apps://apps.example.com/app/pluvo',
  zorStoreUrl: 'itms-apps://apps.example.com/app/zor',
  parentStoreUrl: 'itms-apps://apps.example.com/app/marevo',
  parentRegistration: 'https://shop.example.com/register', // where a pupil's code leads a parent
  courseVideo: 'https://media.example.com/pluvo.mp4', // introduces the score-raising course
  storeHost: 'https://shop.example.com', // tells which version is the newest
  packageHosts: ['https://shop.example.com'], // the only hosts that updates are taken from
  hotUpdates: 1, // 0: new pages come only with a new app
  APPSTORE_URL: 'itms-apps://apps.example.com/app/id0', // this app, for iPhones that need a newer one
  downloadPage: 'https://shop.example.com/dl.php', // where the maker's apps are offered
  mediaReferer: 'https://media.example.com', // the page that phones name when they ask a media server for a file
  weChatSdk: 'https://res.wx.qq.com/open/js/jweixin-1.6.0.js', // the messaging app's own script, for its scanner

  // The hosts that the sub-apps talk to, by serverType: [production, test].
  subAppHosts: {
    course: ['https://course.example.com', 'https://course.test.example.com'],
    academy: ['https://academy.example.com', 'https://academy.test.example.com'],
    teaching: ['https://teaching.example.com', 'https://teaching.test.example.com'],
  },
  subAppSocket: ['https://push.example.com:9886', 'https://push.test.example.com:9986'],

  // Keys. Empty: the service is not used.
  alipayID: '',
  oneTap: { appKey: '', appSecret: '' }, // signs in with the phone's own number, where the platform offers it
  serviceHotline: '', // the phone number of your service, for parents whose sign-in fails
  errorMonitor: { endpoint: '', apiKey: '', ignoredSite: '' },
  // PEM text of a 1024-bit public key, without line breaks.
  rsa_publicKey: '',

  // The app's id at the partner in whose page it may run, by serverType: [production, test].
  partnerAppID: [0, 0],
  // Region and class that the partner's content service is told for every parent.
  partnerRegion: {
    province: '广东省', province_code: '440000',
    city: '广州市', city_code: '440100',
    district: '白云区', district_code: '440111',
  },
  partnerClass: { stage: '1', semster: '2018', class_num: '2' },
  partnerPageAccount: { account: '', password: '' }, // opens the partner's own pages

  // Server profiles that a test build (isTest) offers at its first start.
  appConfigs: {},
};
