import { dataOf, flag, listOf, maybe, maybeNumber, maybeText, number, requestSV, shape, text } from '@/core/requests';
import { lokiService } from '@/core/storage';

const ownPlace = maybe(shape({ myRank: maybeNumber, energyNum: number, portraits: maybeText }));

export const energyRanking = shape({
  list: listOf(shape({ rank: number, portraits: maybeText, userName: text, energyNum: number, isMySelf: flag })),
  mySelf: ownPlace,
});

const shownPlaces = 100;

/** Who has learnt most on the whole platform. The pupil's own place is kept for home, which shows it at once. */
export async function getRanking() {
  const ranking = dataOf(energyRanking, await requestSV.jsonp('user/GetEnergyRankList', { limit: shownPlaces, offset: 0, sceneID: 135 }));
  lokiService.setUserKey('mySelf', ranking.mySelf);
  return ranking;
}
