const agent = () => navigator.userAgent;

/** True on iOS. Also true in a desktop browser on a Mac, because the servers expect a Mac to be reported as iOS. */
export const isIOS = () => /iPhone|iPad|Mac|iPod/i.test(agent());
export const isAndroid = () => /Android/i.test(agent());
/** True in WeChat's built-in browser. */
export const isWeiXin = () => agent().includes('MicroMessenger');
/** True in Crosswalk, an alternative embedded web view engine. */
export const isCrosswalk = () => agent().includes('Crosswalk');
export const isTablet = () =>
  /iPad|PlayBook/.test(agent()) ||
  (/Android/.test(agent()) && !/Mobile/.test(agent())) ||
  (/Firefox/.test(agent()) && /Tablet/.test(agent()));
