import type { CardLook } from '@/kits/questions/question/cardLook';
import { sectionsOf, type CardEntry } from '@/kits/questions/question/paper';
import type { TestAnswers } from './api';

type Sections = TestAnswers['exercises'];
export type AnswerEntry = CardEntry<Sections[number]['examItemMap'][number]>;

/** Builds the sections of a test's answer card. Questions without a printed number are numbered by their position in the paper. */
export const answerSections = (sections: Sections) =>
  sectionsOf(
    sections.map(({ exerNo, name, examItemMap }) => ({ exerNo, title: name, exercises: examItemMap })),
    (_inSection, inPaper) => inPaper,
  );

const looks: Record<number, CardLook> = { 0: 'wrong', 1: 'right', 3: 'wrong' };

export const answerLook = ({ exercise: { right } }: AnswerEntry) => (right === undefined ? undefined : looks[right]);
