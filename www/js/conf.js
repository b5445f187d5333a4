// The settings of this installation. Edit and reload: the app needs no new build.
// Every URL is a scheme and a host without a trailing slash, unless a comment says otherwise.
window.appConf = {
  // The two platforms.
  domain: 'https://classroom.example.com',
  domain_sv: 'https://academy.example.com',
  serverType: 0, // 0 production servers, 1 test servers

  // This app.
  appKey: 'phone.parents',
  packageName: 'com.qelv.marevo',
  dataDirectory: 'Marevo', // the folder for the app's downloads on a phone
  dataDBName: 'Marevo', // the name of the app's storage: changing it signs all users out
  childPassword: '780915', // the initial password of an account that a parent creates for a child
  loginState: 'single.login', // the first screen when signed out; 'goodEducation' inside a partner's page
  terminalType: 0, // 0 native app, 1 browser, 2 WeChat's browser
  isTest: 0, // 1: choose the server profile at the first start
  openHanvonPen: false, // use the phone's native handwriting pad for answers, if it has one
  cropsInApp: false, // Android: crop photos in the app, as on an iPhone
  courseCentre: 0, // 1: home has a tab for the academy's courses
  appVersion: { version: '2.5.2.1952', no: 2521952, sno: 2521952, feature: '' },

  // 1: load the app's files from `remoteUrl` (HTTPS or localhost only).
  openRemote: 0,
  remoteUrl: 'https://code.example.com',

  // Other services.
  SD_HOST: '', // the parent school (a partner's content), with a trailing slash; empty: not offered
  UPLOAD_HOST: 'https://upload.example.com/index.php?r=file/upload',
  // The store for images, recordings and files. If `credentialsUrl` is empty, the academy platform issues the credentials.
  objectStore: {
    endpoint: 'https://store.example.com',
    bucket: 'qelv',
    publicUrl: 'https://files.example.com',
    credentialsUrl: '',
  },
  signingHost: 'https://signing.example.com', // signs uploads for accounts whose partner has its own store
  lessonHosts: ['https://lessons.example.com'], // the only hosts whose lesson players may be embedded
  pptViewHost: 'https://viewer.example.com', // the document viewer, unless the platform names another host
  documentPage: '/op/embed.aspx/', // the viewer's page on `pptViewHost`
  printHosts: ['https://print.example.com', 'https://print.test.example.com'], // the service that lays out question booklets, by `serverType`
  socket: 'https://push.example.com:9866',
  agreementHost: 'https://shop.example.com/index.php',
  academySite: 'academy.example.com', // the website for studying courses on a computer; no scheme
  pluvoStoreUrl: 'itms-apps://apps.example.com/app/pluvo',
  zorStoreUrl: 'itms-apps://apps.example.com/app/zor',
  parentStoreUrl: 'itms-apps://apps.example.com/app/marevo',
  parentRegistration: 'https://shop.example.com/register', // the parents' registration page, which pupils show as a QR code
  courseVideo: 'https://media.example.com/pluvo.mp4', // the introductory video of the score-raising course
  storeHost: 'https://shop.example.com', // the server for update checks
  packageHosts: ['https://shop.example.com'], // the only hosts that updates may be downloaded from
  hotUpdates: 1, // 0: no hot updates, only new versions of the native app
  APPSTORE_URL: 'itms-apps://apps.example.com/app/id0', // this app's App Store page, for updates on iPhones
  downloadPage: 'https://shop.example.com/dl.php', // the download page for this family of apps
  mediaReferer: 'https://media.example.com', // the Referer header that phones send to media servers
  weChatSdk: 'https://res.wx.qq.com/open/js/jweixin-1.6.0.js', // WeChat's JS SDK, for its scanner

  // The hosts that the sub-apps talk to, by serverType: [production, test].
  subAppHosts: {
    course: ['https://course.example.com', 'https://course.test.example.com'],
    academy: ['https://academy.example.com', 'https://academy.test.example.com'],
    teaching: ['https://teaching.example.com', 'https://teaching.test.example.com'],
  },
  subAppSocket: ['https://push.example.com:9886', 'https://push.test.example.com:9986'],

  // Keys. If a key is empty, its service is not used.
  alipayID: '',
  oneTap: { appKey: '', appSecret: '' }, // one-tap sign-in with the phone's own number, if the platform allows it
  serviceHotline: '', // your support phone number, shown when one-tap sign-in fails
  errorMonitor: { endpoint: '', apiKey: '', ignoredSite: '' },
  // PEM text of a 1024-bit public key, without line breaks.
  rsa_publicKey: '',

  // The app's id at the partner whose page may embed it, by `serverType`: [production, test].
  partnerAppID: [0, 0],
  // The region and class sent to the partner's content service for every parent.
  partnerRegion: {
    province: '广东省', province_code: '440000',
    city: '广州市', city_code: '440100',
    district: '白云区', district_code: '440111',
  },
  partnerClass: { stage: '1', semster: '2018', class_num: '2' },
  partnerPageAccount: { account: '', password: '' }, // the account for opening the partner's own pages

  // Server profiles that a test build (isTest) offers at its first start.
  appConfigs: {},
};
