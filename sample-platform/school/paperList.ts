import { exerciseWith } from './exercises';
import { practise, paper, type Paper } from './papers';
import { chance } from './time';

export const enum PaperKind {
  real = 10,
  mock = 13,
  printed = 0,
}

/** A paper that the academy platform lists for every user. Most need a purchase; see `isFree`. */
export interface ListedPaper {
  kind: PaperKind;
  year: number;
  areaID: number;
  isFree: boolean;
  doneTotal: number;
  avgScore: number;
  paper: Paper;
}

const [zhejiang, guangdong] = [330000, 440000];
const mathematics = 2;
const tenth = 10;
const thisYear = new Date().getFullYear();

/** The exercises of the first mock paper, which is kept short. */
const short = [2101, 2102, 2104, 2110, 2112].map((id) => exerciseWith(id)!);

function listed(kind: PaperKind, index: number, title: (year: number, place: string) => string): ListedPaper {
  const id = (kind || 99) * 100 + index + 1;
  const year = thisYear - 1 - Math.floor(index / 2);
  const isHere = index % 2 === 0;
  const name = title(year, isHere ? '浙江省' : '广东省');
  const exercises = kind === PaperKind.mock && !index ? short : practise(tenth, mathematics, '', index, 8);
  const one = paper(id, mathematics, name, exercises);
  return {
    kind,
    year,
    areaID: isHere ? zhejiang : guangdong,
    isFree: kind === PaperKind.real && index < 2,
    paper: one,
    doneTotal: 800 + Math.round(chance(id, 1) * 9000),
    avgScore: one.score * (0.55 + chance(id, 2) * 0.2),
  };
}

const several = (count: number, create: (index: number) => ListedPaper) =>
  Array.from({ length: count }, (_, index) => create(index));

/** The public papers: past exam papers (enough for two pages of a list), mock papers, and the papers of printed books. */
export const paperList = [
  ...several(14, (index) =>
    listed(PaperKind.real, index, (year, place) => `${year}年${place}普通高等学校招生全国统一考试 数学`),
  ),
  ...several(6, (index) =>
    listed(
      PaperKind.mock,
      index,
      (year, place) => `${year}年${place}${index ? '重点中学' : '名校联盟'}高三模拟考试 数学`,
    ),
  ),
  ...several(4, (index) => listed(PaperKind.printed, index, () => `总复习讲义 第${index + 1}讲 诊断卷`)),
];

export const listedPaper = (id: unknown) => paperList.find((one) => one.paper.id === Number(id));
