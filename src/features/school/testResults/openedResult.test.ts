import { expect, it } from 'vitest';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { lokiService } from '@/core/storage';
import { openedResult, questionTitle } from './openedResult';

it('numbers the questions from the result stored on the device', () => {
  openedResult.value = { aeid: 7, total: 16, numbers: { 3: '5' } };
  openedResult.value = JSON.parse(JSON.stringify(lokiService.getUserKey('openedResult')));
  expect(questionTitle('7', readQuestion({ id: 3 }), { index: 2, total: 14 })).toBe('第5题，共16题');
});
