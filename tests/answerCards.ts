import type { ScannedCard } from '@/device/plugins/scannedCard';
import { exercisesIn, type Paper } from '../sample-platform/school/papers';

/** Generates scanned answer cards for a paper. Each choice question has its first option selected, and each written answer is an image. */
export function answerCards(paper: Paper, pageCount: number): ScannedCard[] {
  const exercises = exercisesIn(paper);
  const perPage = Math.ceil(exercises.length / pageCount);
  return Array.from({ length: pageCount }, (_card, index) => ({
    cardInfo: {
      eid: paper.id,
      cardnum: index + 1,
      currentPage: index + 1,
      pageCount,
      exerciseCount: perPage,
      exerciseTotal: exercises.length,
      width: 1200,
      height: 1600,
      examTitle: paper.title,
    },
    studentID: '',
    cardPath: `file:///cache/card-${index + 1}.jpg`,
    versionNO: 7,
    pixel: 12_000_000,
    isReflect: false,
    exam: {
      exercises: exercises.slice(index * perPage, (index + 1) * perPage).map(({ id, type, items }, place) => ({
        exerciseID: id,
        type,
        num: String(index * perPage + place + 1),
        itemCount: items.length,
        items: items.map((item, position) => ({
          exerciseItemID: item.id,
          type: item.type,
          num: String(position + 1),
          itemScore: item.score,
          optionsnum: item.options.length,
          optionsIDs: item.options.map((option) => option.id),
          option: item.options.slice(0, 1).map((option) => option.id),
          answers: item.questions.map((question) => ({
            subjectiveID: question.id,
            answer: `file:///cache/answer-${question.id}.jpg`,
            order: 1,
            total: 1,
          })),
        })),
      })),
    },
  }));
}
