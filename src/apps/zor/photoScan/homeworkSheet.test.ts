import { beforeEach, expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { usePhotoSheet } from '@/features/school/photoSheet/usePhotoSheet';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { pupil } from '../pupil';
import '../pupils/schoolwork/features';
import '../teachers/classScan/feature';
import { homeworkSheet } from './homeworkSheet';
import { useClassPhotos } from './useClassPhotos';

const card = (cardnum: number, answers: object[]) => ({
  cardInfo: { eid: 7, cardnum, currentPage: cardnum, pageCount: 2 },
  cardPath: `file:///cache/${cardnum}.jpg`,
  versionNO: 1,
  studentID: '',
  exam: {
    exercises: [
      { exerciseID: 1, type: 3, num: '1', itemCount: 1, items: [{ exerciseItemID: 10, type: 3, option: [], answers }] },
    ],
  },
});
const piece = (order: number) => ({ subjectiveID: 5, answer: 'file:///cache/answer.jpg', order, total: 2 });

beforeEach(() => {
  useAppProfile().pupil = pupil;
  // The homework's paper is 8. It was made from paper 7, for which the cards are printed.
  platform.answer('dsapi/resource/examDetail', { data: { exam: { sourceExamID: 7, exercises: [{ id: 1 }] } } });
  platform.answer('dsapi/sjob/submitExam2', { data: { aeid: 99 } });
});

it('joins an answer that spans two cards, keeping the image of each part', async () => {
  useUser().loginEnd({ ssk: 'a', data: { uid: 1, utype: 1, bvssk: 's' } });
  const cards = [card(2, [piece(2)]), card(1, [piece(1)])];
  const device = fakeDevice({
    // Like the real recogniser, write every answer image to the same file name.
    'IasPlugin.recognize': () => {
      device.files.set('file:///cache/answer.jpg', `answer-${cards.length}`);
      return cards.shift();
    },
    'FileTransferPlugin.upload': ({ path }) => ({
      response: JSON.stringify({ status: 'ok', msg: `https://files.test/${device.files.get(path)}.jpg` }),
    }),
  });
  device.files.set('file:///cache/photo.jpg', 'photo');

  const { read, handIn } = effectScope().run(() => usePhotoSheet(homeworkSheet({ itemID: 4, examID: 8 })))!;
  await read('file:///cache/photo.jpg');
  await read('file:///cache/photo.jpg');
  expect(await handIn()).toBe(99);
  const { exam, assignmentItemID } = JSON.parse(platform.calls.at(-1)!.params.data!);
  expect([assignmentItemID, exam.examID]).toEqual([4, 8]);
  expect(exam.exercises).toMatchObject([
    {
      items: [
        {
          answers: [
            {
              answer:
                '<img src = https://files.test/answer-1.jpg order=1 /><img src = https://files.test/answer-2.jpg order=2 />',
              subjectiveAppend: 0,
            },
          ],
        },
      ],
    },
  ]);
});

it("sends a teacher's photo of a card with the homework's paper, although the card was printed for its source", async () => {
  useUser().loginEnd({ ssk: 'a', data: { uid: 3, utype: 2, bvssk: 's' } });
  fakeNavigation();
  platform.answer('esapi/class/getExamNo');
  platform.answer('esapi/class/getMember', { data: { member: { 9: { id: 9, number: 9, name: '王芳' } } } });
  const device = fakeDevice({
    'IasPlugin.recognize': () => ({ ...card(1, []), studentID: '009' }),
    'FileTransferPlugin.upload': () => ({ response: '{"status":"ok","msg":"https://files.test/1.jpg"}' }),
  });
  device.files.set('file:///cache/photo.jpg', 'photo').set('file:///cache/1.jpg', 'photo');

  await effectScope()
    .run(() => useClassPhotos({ classID: 301, itemID: 4, examID: 8 }))!
    .read('file:///cache/photo.jpg');
  await vi.waitFor(() => expect(platform.routes()).toContain('dsapi/sjob/submitExam2'));
  expect(JSON.parse(platform.calls.at(-1)!.params.data!)).toMatchObject({ uid: 9, exam: { examID: 8 } });
});
