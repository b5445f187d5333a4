import { emit } from '@/core/events';
import { link } from '@/core/navigation';
import type { PushProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { maybeId, maybeNumber, shape, text } from '@/core/requests';
import { Role } from '@/core/session';
import { noticePlugin } from '@/device/plugins/noticePlugin';
import { useFamily } from '@/kits/pupil';
import { roleOf, idAtSchool } from './roles';
import { pupil } from './pupil';

const homework = 301;
const lesson = 308;
const liveClass = { type: 600, mtype: 614 };

const inner = shape({
  description: text,
  assignmentID: maybeId,
  title: text,
  text,
  weikeID: maybeId,
  assignmentItemID: maybeId,
});
const pushMessage = shape({ type: maybeNumber, content: shape({ mtype: maybeNumber, content: inner }) });

function receive(message: unknown) {
  const {
    type,
    content: { mtype, content },
  } = pushMessage(message);
  if (type === liveClass.type && mtype === liveClass.mtype && roleOf() === Role.pupil)
    usePrompt().showTip('老师已经开始上课');
  if (mtype !== homework && mtype !== lesson) return;
  emit('message.systemNotice');
  noticePlugin
    .showNotification({
      ...(mtype === homework
        ? { title: '推送提醒', content: content.description }
        : { title: content.title, content: content.text }),
      data: { mtype, content },
    })
    .catch(() => {}); // Browsers have no native notifications.
}

function notificationLink(mtype: number, told: unknown) {
  const { weikeID, assignmentItemID, assignmentID, description: name } = inner(told);
  if (mtype === lesson && weikeID) return link('main.video', { id: weikeID, assignmentItemID });
  if (mtype !== homework || !assignmentID) return undefined;
  if (roleOf() === Role.teacher) return link('main.teaHomeworkClass', { id: assignmentID, name });
  // The notice doesn't say which child it is about. The system messages do, and select that child.
  if (useFamily().children.length > 1) return link('main.systemMessage');
  return link('main.homeworkDetail', { assignmentId: assignmentID, name, uid: pupil.current()?.bvinfo?.uid });
}

const parsed = (value: unknown) => (typeof value === 'string' ? JSON.parse(value) : value);

/** Returns a tapped notification's payload. Some phones pass the payload itself, others an event with the payload in `data`. */
function carriedBy(tapped: unknown) {
  const event = parsed(tapped);
  return parsed(event?.data ?? event);
}

export const push: PushProfile = {
  announcedId: idAtSchool,
  identifies: true,
  receive,
  onTap: (handler) => noticePlugin.onClick((tapped) => handler(carriedBy(tapped))),
  notificationLink,
};
