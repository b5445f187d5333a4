/*
 * Runs `pickDocument` against a fake device and checks the returned name, the toast and the files
 * left on the device.
 */
import { expect, it } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { pickDocument } from './attachments';

// An empty tip marks the accepted case. Endings are matched case-sensitively, so `.PDF` is
// refused.
it.each([
  ['奖状.pdf', 1, ''],
  ['奖状.PDF', 1, '只支持doc,docx,xls,xlsx,ppt,pptx,pdf格式'],
  ['奖状.docx', 2, '只支持单个文件上传，且只支持doc,docx,xls,xlsx,ppt,pptx,pdf格式'],
])('picking %s (%i files) shows the toast "%s" and leaves the original file in place', async (name, count, tip) => {
  const uri = `file:///sdcard/${encodeURIComponent(name)}`;
  const { files } = fakeDevice({ 'DocumentPlugin.pick': () => JSON.stringify(Array(count).fill({ uri })) });
  files.set(uri, 'content');
  const picked = await pickDocument();
  expect([
    picked?.name,
    usePrompt()
      .tips.map(({ text }) => text)
      .join(),
  ]).toEqual([tip ? undefined : name, tip]);
  // Taking an accepted document adds a second file beside the original; a refused one adds none.
  expect([files.has(uri), files.size]).toEqual([true, tip ? 1 : 2]);
});
