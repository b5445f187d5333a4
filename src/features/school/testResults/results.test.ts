import { describe, expect, it } from 'vitest';
import { answeredPaper, hasNote, releasedToParents, resultLook, resultSections } from './answeredPaper';

const paper = answeredPaper({
  topic: [
    {
      title: '选择题',
      score: 9,
      exercises: [
        { id: 1, aqid: 11, exerNo: 1, status: '1', item: [{ aexid: 5 }] },
        { id: 2, exerNo: '', status: 3, needSelf: 1, needTself: 1, item: [{}] },
        {
          id: 3,
          hideExerNo: 1,
          status: 4,
          item: [
            { aexid: 6, exerNo: 4, status: 2 },
            { aexid: 7, exerNo: 5, status: 4, isComment: 1 },
            { exerNo: 6, status: 3 },
          ],
        },
      ],
    },
    { exercises: [{ id: 4, status: 4, needSelf: 1, needTself: 1, item: [{ aexid: 8 }] }] },
  ],
})!;

describe('the answer card of a result', () => {
  it.each([
    [
      'of homework',
      { isExam: false, isAnswersOnly: false },
      '1 right, -- unanswered, 4 wrong, 5 half, 6 unanswered, -- waiting',
    ],
    ['of an exam', { isExam: true, isAnswersOnly: false }, '1 right, 2 blank, 4 wrong, 5 half, 6 blank, 1 half'],
    [
      'of an exam whose marks are hidden',
      { isExam: true, isAnswersOnly: true },
      '1 answered, -- unanswered, 4 answered, 5 answered, 6 unanswered, -- answered',
    ],
  ])('%s', (_what, rules, marks) => {
    const entries = resultSections(paper, rules).flatMap((section) => section.entries);
    expect(entries.map((entry) => `${entry.number} ${resultLook(entry, rules) ?? ''}`).join(', ')).toBe(marks);
    expect(entries.map((entry) => [entry.index, entry.itemIndex])).toEqual(
      [[0], [1], [2, 0], [2, 1], [2, 2], [3]].map(([index, item]) => [index, item]),
    );
    expect(entries.filter(hasNote).map(({ number }) => number)).toEqual(['5']);
  });

  it("reads the school's release setting for parents", () => {
    expect(
      releasedToParents(
        answeredPaper({
          publicUserTypeObject: [
            { userTypeID: 1, status: 3 },
            { userTypeID: '3', status: '1' },
          ],
        })!.publicUserTypeObject,
      ),
    ).toBe(1);
    expect(releasedToParents([])).toBeUndefined();
  });
});
