import { dataOf, flag, listOf, maybe, maybeNumber, maybeText, number, requestSV, shape, text } from '@/core/requests';
import { lokiService } from '@/core/storage';

const ownPlace = maybe(shape({ myRank: maybeNumber, energyNum: number, portraits: maybeText }));

export const energyRanking = shape({
  list: listOf(shape({ rank: number, portraits: maybeText, userName: text, energyNum: number, isMySelf: flag })),
  mySelf: ownPlace,
});

const shownPlaces = 100;

/** Loads the platform-wide leaderboard. Stores the pupil's own rank, so that the home screen can show it at once. */
export async function getRanking() {
  const ranking = dataOf(
    energyRanking,
    await requestSV.jsonp('user/GetEnergyRankList', { limit: shownPlaces, offset: 0, sceneID: 135 }),
  );
  lokiService.setUserKey('mySelf', ranking.mySelf);
  return ranking;
}
