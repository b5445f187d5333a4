/*
 * Manages the textbooks and course stages on an account's shelf, along with binding children to a
 * parent. Redeeming a course card marks the card as used, adds a stage to the shelf and logs the
 * redemption; a later request lists that log by stage. Stages are numbered from 1 throughout,
 * while their names sit in an array that starts at 0, hence the shifts by one. Textbook and
 * section replies are read from the common book data and change nothing.
 */
import type { bookChapters, shelfReply } from '@/apps/zor/lessons/api';
import type { redemptionList } from '@/apps/zor/service/redemptions';
import { accountNamed, digestOf } from '../school/accounts';
import { bookReply, shelfOf, stageOf } from '../school/microLessons';
import type { School } from '../school/school';
import { courseCards } from '../school/shop';
import { subjects, subjectsOfSchool, textbooks } from '../school/subjects';
import { day } from '../school/time';
import type { Call, Reply, Routes } from '../types';
import { childRecord, parentOf } from './account';
import { newPupil } from './signIn';

/**
 * The order matters: stage n is named by entry n - 1, so stage 2 reads the second name.
 */
const stages = ['小学', '初中', '高中'];

const redemptions = (school: School) =>
  school.feature('redemptions', () => [] as { owner: number; stage: number; time: number }[]);

/** Binds the given child account to the parent. Without an account name, creates a new child. */
function verifyBinding(call: Call): Reply {
  const {
    school,
    params: { data = {} },
  } = call;
  const existing = accountNamed(school, data.account);
  // An unknown account and a wrong password give the same message. `data.pwd` is compared directly
  // with the stored digest, so the caller must send the digest and not the plain password.
  if (data.account && (!existing || digestOf(existing) !== data.pwd)) return { status: 1, msg: '孩子的账号或密码错误' };
  // An account can exist without belonging to a pupil, such as a parent's own; the lookup then
  // finds no child and the binding is refused below.
  const child = existing
    ? school.children.find(({ uid }) => uid === existing.uid)
    : newPupil(school, { name: '新同学', schoolTypeID: 2, gradeID: 8 });
  if (!child) return { status: 1, msg: '这不是学生账号' };
  const childUIDs = parentOf(call).children;
  // Binding the same child again succeeds without listing it twice.
  if (!childUIDs.includes(child.uid)) childUIDs.push(child.uid);
  return { data: childRecord(school, child) };
}

export const routes: Routes = {
  'tsapi/user/getTextbook': {
    for: 'account',
    answer: ({ school, asker }): Reply<typeof shelfReply> => ({
      data: {
        subjSchooltypeMap: stages.map((schoolType, index) => ({
          schoolTypeId: index + 1,
          schoolType,
          subject: subjectsOfSchool[index + 1]!.map((id) => ({ id, title: subjects[id] })),
        })),
        textbooks: shelfOf(school, asker).books.map((id, index) => {
          // The first book on the shelf is reported as the school's book, with `type` 2 and
          // `isSchool` 1; later ones get 1 and 0. Reordering the shelf changes which book that is.
          // The title shown is the part after the first space, so book titles need one.
          const { title, subject, gradeID } = textbooks.find((book) => book.id === id)!;
          return {
            id,
            title: title.split(' ')[1],
            subject: subjects[subject],
            version: '人教版',
            schoolTypeID: stageOf(gradeID),
            type: index ? 1 : 2,
            isSchool: Number(!index),
            versionID: 1,
            subjectID: subject,
          };
        }),
      },
    }),
  },
  'dsapi/user/getBookChapter': {
    for: 'account',
    answer: ({ params }): Reply<typeof bookChapters> => ({
      data: { chapter: bookReply(textbooks.find(({ id }) => id === Number(params.textbookID))!).tag },
    }),
  },
  'tsapi/resource/getKnowledge': {
    for: 'account',
    // Flattens the sections of all matching books into one list, so chapter boundaries are lost
    // and each entry has level 1.
    answer: ({ params }): Reply => ({
      data: textbooks
        .filter(
          ({ gradeID, subject }) =>
            subject === Number(params.subjectID) && stageOf(gradeID) === Number(params.schoolTypeID),
        )
        .flatMap((book) =>
          book.chapters.flatMap(({ sections }) => sections.map((section) => ({ ...section, level: 1 }))),
        ),
    }),
  },
  'selvo/order/activationTrevin': {
    for: 'account',
    answer({ school, asker, params }) {
      const stage = Number(params.schoolTypeID);
      const card = school
        .feature('courseCards', courseCards)
        .find(({ cardID, password }) => cardID === params.cardID && password === params.password);
      if (!card) return { status: 1, msg: '课程卡号或密码错误' };
      if (card.isUsed) return { status: 1, msg: '该课程卡已被使用' };
      // Reached only after both refusals, so a failed attempt changes neither card nor shelf.
      // Marking the card here is what makes a second redemption fail.
      card.isUsed = true;
      shelfOf(school, asker).stages.push(stage);
      redemptions(school).unshift({ owner: asker, stage, time: Date.now() });
      return {};
    },
  },
  'selvo/order/syncWeikeConvertRecord': {
    for: 'account',
    answer({ school, asker, params }): Reply<typeof redemptionList> {
      const [start, stage] = [Number(params.start), Number(params.schoolTypeID)];
      // Filters before slicing, so `start` and `len` count only this account's redemptions of this
      // stage, newest first.
      const own = redemptions(school).filter((one) => one.owner === asker && one.stage === stage);
      return {
        data: {
          list: own.slice(start, start + Number(params.len)).map(({ time }) => ({
            title: `${stages[stage - 1]}同步微课`,
            activeTime: time,
            validity: 1,
            cardTypeID: 0,
            startTime: time,
            endTime: time + 365 * day,
          })),
        },
      };
    },
  },
  'tsapi/user/verifyBinding': { for: 'parent', answer: verifyBinding },
};
