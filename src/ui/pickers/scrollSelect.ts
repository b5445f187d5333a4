import { useNavigation } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { isMainApp } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import {
  dataOf,
  id,
  listOf,
  requestP,
  requestSV,
  sameId,
  shape,
  showFailure,
  text,
  type ID,
  type ReplyEnvelope,
} from '@/core/requests';

export interface WheelOption {
  id: ID;
  name: string;
  sub?: WheelOption[];
}

/** Placeholder option for a column without choices. */
const nothing: WheelOption = { id: '', name: '' };

const options = (names: string[], firstID: number, sub?: WheelOption[]): WheelOption[] =>
  names.map((name, index) => ({ id: firstID + index, name, sub }));

const grades: WheelOption[] = [
  { id: 1, name: '小学', sub: options(['一年级', '二年级', '三年级', '四年级', '五年级', '六年级'], 1, [nothing]) },
  { id: 2, name: '初中', sub: options(['初一', '初二', '初三'], 7, [nothing]) },
  { id: 3, name: '高中', sub: options(['高一', '高二', '高三'], 10, options(['理科', '文科', '综合'], 1)) },
];

const district = { id, title: text };
const city = { ...district, country: listOf(shape(district)) };
export const areaList = shape({ area: shape({ province: listOf(shape({ ...district, city: listOf(shape(city)) })) }) });
export const bankList = shape({ list: listOf(shape({ id, name: text })) });

interface Place {
  id: ID;
  title: string;
}

const column = <Entry extends Place>(places: Entry[], sub: (place: Entry) => WheelOption[] | undefined) =>
  places.length
    ? places.map((place) => ({ id: place.id, name: place.title, sub: sub(place) }))
    : [{ ...nothing, sub: [nothing] }];

export const subjectsByStage = shape({
  schoolTypes: listOf(shape({ ...district, subjects: listOf(shape(district)) })),
});

/** Returns a loader that requests a list once and caches it. After a failure, the next call tries again. */
function keptList(route: string, read: (reply: ReplyEnvelope) => WheelOption[]) {
  let kept: WheelOption[] | undefined;
  return async () => {
    if (kept) return kept;
    try {
      kept = read(await usePrompt().loading.toOpen((isMainApp() ? requestSV : requestP).jsonp(route)));
    } catch (error) {
      showFailure(error);
    }
    return kept;
  };
}

const areas = keptList('system/getArea', (reply) =>
  column(dataOf(areaList, reply).area.province, (province) =>
    column(province.city, ({ country }) => (country.length ? column(country, () => undefined) : [nothing])),
  ),
);

const subjects = keptList('system/getSchtSubjMap', (reply) =>
  column(dataOf(subjectsByStage, reply).schoolTypes, ({ subjects: own }) => column(own, () => undefined)),
);

const banks = keptList('withdraw/getUnionPayList', (reply) => dataOf(bankList, reply).list);

async function choose(title: string, list: () => Promise<WheelOption[] | undefined>, chosen?: ID[]) {
  const navigation = useNavigation();
  const screen = navigation.current;
  const options = await list();
  // Don't open the picker if the user has left the screen while the list was loading.
  if (!options || navigation.current !== screen) return undefined;
  return useOverlays().openSheet(() => import('./WheelPicker.vue'), { title, options, chosen });
}

/** Returns an account's `SchoolStage`. Some servers send numbers above 3, which are senior school, too. */
export const stageOf = (schoolTypeID: number) => Math.min(schoolTypeID, 3);

type PresentGrade = [gradeID?: ID, trackID?: ID, stage?: number];

const placeOfGrade = ([gradeID, trackID = '', stage]: PresentGrade) => {
  const type = grades.find(({ sub }) => sub!.some(({ id }) => sameId(id, gradeID)));
  if (type) return [type.id, Number(gradeID), trackID];
  return stage ? [stageOf(stage)] : undefined;
};

const name = (option?: WheelOption) => option?.name ?? '';

/** Wheel pickers for fixed lists. Each resolves with undefined if the user cancels. */
export const scrollSelect = {
  /**
   * Lets the user pick a province and, if there are any, a city and a district. The
   * result's `id` is that of the most specific of them.
   */
  async city(title = '设置地区') {
    const chosen = await choose(title, areas);
    if (!chosen) return undefined;
    const [province, city, district] = chosen;
    const areaID = district?.id || city?.id || province?.id;
    return areaID
      ? { names: [province, city, district].map(name), id: areaID }
      : usePrompt().showTip('该地区暂时不能选择');
  },

  /**
   * Lets the user pick a school stage, a grade and, for senior grades, a stream (`trackID`: science, arts or combined).
   * `stages` lists each `SchoolStage` on offer. `present` is the grade and stream that are preselected,
   * or the stage if the grade is unknown.
   */
  async grade(stages = [1, 2, 3], ...present: PresentGrade) {
    const offered = grades.filter((stage) => stages.includes(Number(stage.id)));
    const chosen = await choose('设置年级', async () => offered, placeOfGrade(present));
    if (!chosen) return undefined;
    const [type, grade, track] = chosen;
    return { names: [type, grade, track].map(name), gradeID: grade!.id, trackID: track?.id || undefined };
  },

  async subject(title = '设置学科') {
    const chosen = await choose(title, subjects);
    const [type, subject] = chosen ?? [];
    return type && subject?.id
      ? { names: [type, subject].map(name), schoolTypeID: type.id, subjectID: subject.id }
      : undefined;
  },

  async bank(title = '请选择银行') {
    const chosen = await choose(title, banks);
    return chosen?.[0] && { name: chosen[0].name, id: chosen[0].id };
  },
};
