import { dataOf, listOf, maybe, maybeId, number, requestSV, shape, text, type Clean } from '@/core/requests';
import { updateAccount } from '@/kits/people/account/updateAccount';
import { pupil } from '@/kits/pupil';
import { membership } from '@/kits/pupil/courses';

const recommendation = shape({ type: number, value: maybeId, name: text });
export type Recommendation = Clean<typeof recommendation>;

/** The recommendations on a primary school pupil's study tab. */
export const studyPage = shape({ recomment: listOf(recommendation) });
export const getRecommendations = async () => dataOf(studyPage, await pupil.request.jsonp('home/page')).recomment;

export const vipStatus = shape({ vip: maybe(membership) });

/** Reloads the status of the pupil's service plan and stores it in the account. */
export const refreshPlan = () =>
  updateAccount(
    requestSV
      .jsonp('user/vipStatus')
      .then((reply) => dataOf(vipStatus, reply).vip)
      .then((vip) => vip && { vip }),
  );

export const wrongCount = shape({ wrongCount: number });
export const countWrongs = async () => dataOf(wrongCount, await requestSV.jsonp('study/wrongCount')).wrongCount;
