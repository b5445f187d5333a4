// Settings of this installation. Changes in the served copy need only a page reload. `npm start` needs a restart, and overrides some.
// Server URLs have no trailing slash, unless a comment says otherwise.
window.appConf = {
  // The two platforms.
  domain: 'https://classroom.example.com',
  domain_sv: 'https://academy.example.com',
  serverType: 0, // 0 production servers, 1 test servers

  // This app.
  appKey: 'phone.parents', // identifies this app to the platforms in every request
  packageName: 'com.qelv.marevo', // the native app's package id
  dataDirectory: 'Marevo', // the folder for the app's downloads on a phone
  dataDBName: 'Marevo', // the name of the app's storage: changing it signs all users out
  childPassword: '780915', // the initial password of an account that a parent creates for a child
  loginState: 'single.login', // the screen that a signed-out user sees first; use 'goodEducation' if a partner's page signs users in
  terminalType: 0, // where the app runs: 0 native app, 1 browser, also WeChat's, 2 browser in which Marevo always starts at `/#/wxLogin`
  isTest: 0, // 1 for a test build, which lets the user choose a server profile at the first start
  openHanvonPen: false, // use the phone's native handwriting pad for answers, if it has one
  cropsInApp: false, // Android: crop photos in the app, as on an iPhone
  courseCentre: 0, // 1 adds a tab for the academy's courses to the home screen
  appVersion: { version: '2.5.2.1952', no: 2521952, sno: 2521952, feature: '' },

  // Set to 1 to load the app's files from `remoteUrl`, which must be an HTTPS or localhost URL.
  openRemote: 0,
  remoteUrl: 'https://code.example.com',

  // Other services.
  SD_HOST: '', // a partner's content service for parents, with a trailing slash; if empty, that content is hidden
  UPLOAD_HOST: 'https://upload.example.com/index.php?r=file/upload', // the platform's own upload route
  // The cloud storage for images, recordings and files. If `credentialsUrl` is
  // empty, the academy platform issues the upload credentials.
  objectStore: {
    endpoint: 'https://store.example.com',
    bucket: 'qelv',
    publicUrl: 'https://files.example.com',
    credentialsUrl: '',
  },
  signingHost: 'https://signing.example.com', // signs upload URLs for accounts of a partner that has its own cloud storage
  lessonHosts: ['https://lessons.example.com'], // the only hosts whose lesson players may be embedded
  pptViewHost: 'https://viewer.example.com', // the document viewer, unless the platform names another host
  documentPage: '/op/embed.aspx/', // the viewer's page on `pptViewHost`
  printHosts: ['https://print.example.com', 'https://print.test.example.com'], // servers that render a set of questions as a printable PDF: [production, test]
  socket: 'https://push.example.com:9866', // the push server
  agreementHost: 'https://shop.example.com/index.php', // serves the user agreement
  academySite: 'academy.example.com', // the website for studying courses on a computer; no scheme
  pluvoStoreUrl: 'itms-apps://apps.example.com/app/pluvo',
  zorStoreUrl: 'itms-apps://apps.example.com/app/zor',
  parentStoreUrl: 'itms-apps://apps.example.com/app/marevo',
  parentRegistration: 'https://shop.example.com/register', // the parents' registration page; the pupils' apps show this URL as a QR code
  courseVideo: 'https://media.example.com/pluvo.mp4', // the introductory video of the score-raising course
  storeHost: 'https://shop.example.com', // the server for update checks
  packageHosts: ['https://shop.example.com'], // updates are only offered and downloaded from these hosts, over HTTPS
  hotUpdates: 1, // 0 disables hot updates, so that only full updates of the native app are offered
  APPSTORE_URL: 'itms-apps://apps.example.com/app/id0', // this app's App Store page, for updates on iPhones
  downloadPage: 'https://shop.example.com/dl.php', // the page from which our other apps can be downloaded
  mediaReferer: 'https://media.example.com', // the Referer header that phones send to media servers
  weChatSdk: 'https://res.wx.qq.com/open/js/jweixin-1.6.0.js', // WeChat's JS SDK, for its scanner

  // The hosts that the sub-apps talk to, by serverType: [production, test].
  subAppHosts: {
    course: ['https://course.example.com', 'https://course.test.example.com'],
    academy: ['https://academy.example.com', 'https://academy.test.example.com'],
    teaching: ['https://teaching.example.com', 'https://teaching.test.example.com'],
  },
  subAppSocket: ['https://push.example.com:9886', 'https://push.test.example.com:9986'],

  // Keys for third-party services.
  alipayID: '', // the partner id sent when an order is signed for payment; leaving it empty does not turn payments off
  oneTap: { appKey: '', appSecret: '' }, // one-tap sign-in with the phone's own number, if the platform allows it
  serviceHotline: '', // your support phone number, shown when one-tap sign-in fails
  errorMonitor: { endpoint: '', apiKey: '', ignoredSite: '' }, // where exceptions are reported; if `endpoint` is empty, they are not
  // RSA public key (1024 bits) with which some ids, codes and passwords are encrypted. PEM text without line breaks.
  rsa_publicKey: '',

  // This app's id on the partner site that may embed it: [production, test].
  partnerAppID: [0, 0],
  // The region and class sent to the partner's content service for every parent.
  partnerRegion: {
    province: '广东省', province_code: '440000',
    city: '广州市', city_code: '440100',
    district: '白云区', district_code: '440111',
  },
  partnerClass: { stage: '1', semster: '2018', class_num: '2' },
  partnerPageAccount: { account: '', password: '' }, // the account for opening the partner's own pages

  // Server profiles that a test build (isTest) offers at its first start. The phone remembers the choice by its `key`. For example:
  // Marevo1: {
  //   key: 'Marevo1', appTitle: 'Marevo测试服', serverType: 1,
  //   domain: 'https://classroom.test.example.com', domain_sv: 'https://academy.test.example.com',
  // },
  appConfigs: {},
};
