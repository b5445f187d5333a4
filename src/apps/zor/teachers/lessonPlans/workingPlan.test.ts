import { expect, it } from 'vitest';
import { plan } from './api';
import { editPlan, fitsEditor, wireOf } from './workingPlan';

const text = (value: string) => ({ resource: [{ type: 49, value }] });
const stored = plan({
  title: '三角形',
  textbookID: 802,
  tagID: 80201,
  items: [
    { type: 1, resource: [{ type: 26, contentID: 5, title: '微课' }] },
    { type: 3, resource: [{ type: 18, contentID: 6, title: '课件' }], board: [text('<p>一</p>'), text('<p>二</p>')] },
    { type: 8, resource: [{ type: 7, examID: 7, title: '试卷' }] },
  ],
})!;

it('sends a stored plan back without losing any of its contents', () => {
  expect(fitsEditor(stored.items)).toBe(true);
  expect(wireOf(editPlan(9, stored))).toEqual({
    id: 9,
    textbookID: 802,
    tagID: 80201,
    name: '三角形',
    privilege: 1,
    original: 1,
    preview: [{ type: 26, id: 5, title: '微课' }],
    class: [{ type: 18, id: 6, title: '课件' }],
    review: [{ type: 7, id: 7, title: '试卷' }],
    blackboard: [
      { action: 1, text: '<p>一</p>' },
      { action: 1, text: '<p>二</p>' },
    ],
  });
});

it.each([
  ['questions to the class', { type: 5, resource: [], board: [] }],
  ['a video on the blackboard', { type: 3, resource: [], board: [{ resource: [{ type: 25, contentID: 1 }] }] }],
])('refuses to edit a plan with %s, which the editor would lose', (_what, item) => {
  expect(fitsEditor(plan({ items: [item] })!.items)).toBe(false);
});
