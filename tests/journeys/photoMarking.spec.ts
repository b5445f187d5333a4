/*
 * Takes a paper from photographed answer cards to its chapter report, on a phone whose native
 * plugins are faked. The test builds the cards from a printed paper, spoils one answer on them,
 * and then checks that the correction made on screen is what the submitted form carries. The steps
 * build on each other: the self-score needs the submitted paper, and the report opens after the
 * paper is saved.
 */
import { openSchool } from '../../sample-platform/school/school';
import { paperNumber, printedPaper } from '../../sample-platform/school/printedPapers';
import { signInPupil } from '../../scripts/signIn';
import { answerCards } from '../answerCards';
import { expect, test } from './app';
import { photographCards } from './phone';

test.use({ signedInAs: 'nobody' });

/** Test data: the pupil's academy uid, the id of the pupil's current unit, and the type code of a unit's final test. */
const [pupil, unit, lastTest] = [2001, 11002, 5];

test("a pupil photographs two answer cards, corrects a misread choice and saves the paper as the chapter's test", async ({
  app,
  page,
  origin,
}) => {
  const { paper } = printedPaper({ school: openSchool(), asker: pupil }, paperNumber(unit, lastTest))!;
  const cards = answerCards(paper, 2);
  const misread = cards
    .flatMap(({ exam }) => exam.exercises)
    .flatMap(({ items }) => items)
    .find(({ type }) => type === 1)!;
  // `slice(1, 3)` takes the options at index 1 and 2, so the single choice reads as both B and C.
  // This has to come before `photographCards`, which turns the cards into text; a later change
  // would not reach the phone.
  misread.option = misread.optionsIDs.slice(1, 3);
  await photographCards(page, origin, cards);
  await app.openSubApp('svapp');
  await page.getByRole('button', { name: '登录' }).click();
  await signInPupil(page, 'chenyuhang');
  await page
    .getByRole('article')
    .filter({ hasText: '综合测试' })
    .getByRole('button', { name: '拍照批改答题卡' })
    .click();
  await page.getByRole('button', { name: '不再提醒' }).click();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page.getByText('已识别1张答题卡')).toBeVisible();
  await page.getByRole('button', { name: '继续拍摄' }).click();
  await expect(page.getByText('已识别2张答题卡')).toBeVisible();

  await page.getByRole('button', { name: '提交' }).click();
  // The misread question is the group in which two neighbouring options are pressed. Tapping C has
  // to leave C alone, although it was already marked.
  await page
    .getByRole('group')
    .filter({ has: page.locator('[aria-pressed=true] + [aria-pressed=true]') })
    .getByRole('button', { name: 'C' })
    .click();
  // The wait starts before the tap, because a request sent earlier than the wait would be missed.
  const sent = page.waitForRequest(/submitExam2/);
  await page.getByRole('button', { name: '确定' }).click();
  const fields = [...new URLSearchParams((await sent).postData()!)];
  // Form field names are paths, so the item's id leads to its answer: a name ending in
  // `[0][exerciseItemID]` gives the sibling `[0][option][]`. The comparison takes the whole list
  // of matches, so it also fails if B is still sent beside C.
  const [place] = fields.find(
    ([name, value]) => name.endsWith('[exerciseItemID]') && value === String(misread.exerciseItemID),
  )!;
  expect(fields.filter(([name]) => name === place.replace('[exerciseItemID]', '[option][]'))).toEqual([
    [expect.any(String), String(misread.optionsIDs[2])],
  ]);

  // Self-score a written answer, then check that the paper's overview shows it as scored.
  await page.getByRole('button', { name: /未评$/ }).first().click();
  // The page without `inert` is the one in use. The limit keeps buttons of the same name on other
  // pages out of the match.
  const exercise = page.locator('.page:not([inert])');
  await exercise.getByRole('button', { name: '满分' }).click();
  await exercise.getByRole('button', { name: '提交评分' }).click();
  await expect(exercise.getByText('自评分')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: /已评$/ })).toHaveCount(1);

  await page.getByRole('button', { name: '保存' }).click();
  await expect(page.getByRole('heading', { name: '综合报告' })).toBeVisible();
  await expect(page.getByRole('button', { name: '学习成就' })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('heading', { name: '提分课程' })).toBeVisible();
});
