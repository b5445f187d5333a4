import { markupOf, safeAddress, type Piece } from '@/kits/questions/answering/pieces';
import { allowsMany } from '@/kits/questions/answering/answers';
import { sameId, type ID } from '@/core/requests';
import { isRight, QuestionType, type Item, type Part } from '@/kits/questions/question/question';
import type { ExerciseSet } from './exerciseSet';
import type { RunAnswer } from './run';

/** Scores a choice. If several options are right, choosing some of them and no wrong one earns half the marks. */
export function markChoice(item: Item, chosen: ID[]): { isRight: 0 | 1; myScore: number } {
  const { full = 0 } = item.scores;
  if (isRight({ ...item, chosen })) return { isRight: 1, myScore: full };
  const picked = item.options.filter(({ id }) => chosen.some((one) => sameId(one, id)));
  const hasSome = allowsMany(item) && picked.length > 0 && picked.every((option) => option.isRight);
  return hasSome ? { isRight: 1, myScore: Math.trunc(full / 2) } : { isRight: 0, myScore: 0 };
}

/** Joins an answer's pieces into HTML: typed texts first, each on its own line, then images and recordings. */
function joinPieces(pieces: Piece[]) {
  const texts = pieces.filter(({ type }) => type === 'text').map(markupOf);
  const files = pieces
    .filter(({ type }) => type !== 'text')
    .map(({ type, url, duration = 0 }) =>
      type === 'voice'
        ? `<audio duration='${Math.round(duration)}' src='${safeAddress(url)}'></audio>`
        : `<img src='${safeAddress(url)}' />`,
    );
  return texts.join('<br />') + files.join('');
}

export type WritePieces = (pieces: Piece[]) => object;
const asMarkup: WritePieces = (pieces) => ({ myAnswer: joinPieces(pieces) });

const withPoints = 3;

function writeItem(item: Item, { chosen, parts }: RunAnswer['answer']['items'][number], writePieces: WritePieces) {
  const writePart = ({ id, type, points }: Part, index: number) => {
    if (!item.isChoice) {
      return {
        id,
        ...writePieces(parts[index] ?? []),
        ...(type === withPoints && { points: points.map(({ id: point, score }) => ({ id: point, score })) }),
      };
    }
    return { type: type ?? 1, ...(chosen.length && !index && { ...markChoice(item, chosen), myAnswer: [...chosen] }) };
  };
  const right = item.options.filter((option) => option.isRight).length;
  return {
    exerciseItemID: item.id,
    question: item.parts.map(writePart),
    ...(item.type === QuestionType.multiple && { rightNum: right, wrongNum: item.options.length - right }),
  };
}

/** Converts an answered exercise to the academy's format. `writePieces` serialises a written answer. */
export const writeAnswer = (
  { scheduleID, aeid, wrongID }: ExerciseSet,
  { entry, question, answer, submit, duration, submitExam }: RunAnswer,
  writePieces = asMarkup,
) => ({
  scheduleID,
  reviewContentID: entry.reviewContentID,
  type: question.type,
  aeid,
  wrongID,
  eid: entry.eid,
  submit,
  item: question.items.map((item, index) => writeItem(item, answer.items[index]!, writePieces)),
  duration,
  ...(submitExam !== undefined && { submitExam }),
});
