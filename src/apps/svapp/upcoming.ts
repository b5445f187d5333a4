/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'main.stuService': '/stuService',
  'main.servicePrivilege': '/servicePrivilege?i&j',
  'main.serviceDetail': '/serviceDetail',
  'main.servicePadDetail': '/servicePadDetail',
  'main.orderDetails': '/orderDetails',
  'main.useCoupon': '/useCoupon',
  'main.myAccount': '/myAccount',
  'main.myAccountDetail': '/myAccount/detail',
} as const;

export const upcoming = { states, screens: {} };
