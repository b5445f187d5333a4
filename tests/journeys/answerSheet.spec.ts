/*
 * Answers one question with text, a picture and a recording, then hands in the paper. The
 * connection is cut while the recording runs, so the answer has to survive a failed upload, a
 * failed save and a reload. The last part reads the submitted request itself, to show that all
 * three parts reached it.
 */
import { expect, test } from './app';

test('a paper is answered by text, photo and voice, survives a lost connection and is handed in', async ({
  app,
  page,
}) => {
  test.slow();
  // Fake just enough of a phone for voice recording to be offered.
  await page.addInitScript(() => {
    window.deviceBridge = { services: [], exec: () => {} };
    document.addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('deviceready')));
  });
  await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
  await expect(page.getByText('答案可手动和自动保存')).toBeVisible();
  await page.getByRole('button', { name: /^第1题/ }).click();
  const button = (name: string) => page.getByRole('button', { name, exact: true });

  await button('文字').first().click();
  await page.getByRole('textbox').fill('2x < 5');
  // Going back closes the text box without confirming, yet the typed text must be there when it is
  // opened again.
  await page.goBack();
  await expect(page.getByRole('textbox')).toBeHidden();
  await button('文字').first().click();
  await expect(page.getByRole('textbox')).toHaveValue('2x < 5');
  await button('确定').click();
  await expect(page.getByText('2x < 5')).toBeVisible();

  const chooser = page.waitForEvent('filechooser');
  await button('相册').first().click();
  await (await chooser).setFiles('sample-platform/files/answer-1.jpg');
  await button('完成').click();
  await expect(page.getByAltText('第2张图片')).toBeVisible();
  await expect(page.getByText('正在上传')).toBeHidden();

  await button('语音').first().click();
  const recorder = page.getByRole('dialog', { name: '录音' });
  await recorder.getByRole('button', { name: '录音' }).click();
  await expect(recorder.getByText('0:02')).toBeVisible();
  // Go offline before stopping, so that the recording is finished but cannot be uploaded.
  await page.context().setOffline(true);
  await recorder.getByRole('button', { name: '停止录音' }).click();
  await expect(page.getByText('未上传，点击重试')).toBeVisible();
  await button('保存').click();
  await expect(page.getByText('答案保存失败，请检查网络。')).toBeVisible();

  await page.context().setOffline(false);
  await page.reload();
  await page.getByRole('button', { name: /已答$/ }).click();
  await expect(page.getByText('2x < 5')).toBeVisible();
  // The recording is still unsent here. The submitted answer must nevertheless hold an http
  // address for it, so it has to be uploaded by then.
  await expect(page.getByText('未上传，点击重试')).toBeVisible();
  await button('返回').click();

  const handedIn = page.waitForRequest(/sjob\/submitExam2/);
  await button('提交').click();
  await button('确定').click();
  // The body is form-encoded, and its `data` field holds the paper as JSON. The parts are joined
  // by `<br>` in the order they were added, with `<` escaped as `&lt;`.
  const { exam } = JSON.parse(new URLSearchParams((await handedIn).postData()!).get('data')!);
  expect(exam.exercises[0].items[0].answers[0].answer).toMatch(
    /^2x &lt; 5<br><img src="http[^"]+\.jpe?g"><br><audio duration="\d{4}" src="http[^"]+\.mp3"><\/audio>$/,
  );
  await expect(page.getByText('提交成功')).toBeVisible();
  await expect(page).toHaveURL(/testResults\?aeid=/);
});
