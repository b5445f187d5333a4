/*
 * Builds the tiles of the home screen for teachers, pupils and parents. Each tile pairs a title
 * and an icon with a function that creates its link, and two tables group the tiles by role.
 * `tilesOf` joins a role's rows from both tables, the classroom tiles first, and checks the run
 * mode on every call. The tables themselves are filled once, when the module loads, and the order
 * in them is the order in the result.
 */
import {
  BookX,
  Camera,
  ChartNoAxesCombined,
  Clapperboard,
  ClipboardCheck,
  ClipboardList,
  GraduationCap,
  Heart,
  History,
  MessageSquareHeart,
  NotebookPen,
  NotebookText,
  PencilLine,
  Presentation,
  ScanLine,
  ScanQrCode,
  Send,
} from '@lucide/vue';
import { runMode } from '@/core/config/runMode';
import { link, type Link } from '@/core/navigation';
import { Role, useUser } from '@/core/session';
import { iasPlugin } from '@/device/plugins/iasPlugin';
import { pupil } from '@/kits/pupil';
import type { IconTile } from '@/ui/list/IconTiles.vue';
import { idAtSchool } from '../roles';

interface HomeTile extends IconTile {
  /**
   * A function, because the tiles are created when the module loads. Links that depend on the user
   * or the selected child must read them when the link is requested.
   */
  to: () => Link;
}

const favourites: HomeTile = { title: '我的收藏', icon: Heart, tone: 'orange', to: () => link('main.myFavor') };
const watched: HomeTile = { title: '我的浏览', icon: History, tone: 'blue', to: () => link('main.browsingHistory') };
const learning: HomeTile = { title: '学习记录', icon: History, tone: 'blue', to: () => link('main.homework') };
const quizzes: HomeTile = { title: '小测记录', icon: ClipboardCheck, to: () => link('main.examRecord') };
const homework: HomeTile = { title: '作业', icon: NotebookPen, to: () => link('main.stuHomework') };
/**
 * Takes the icon from `homework`, but passes the child's id, since the signed-in user is the
 * parent. Without a loaded pupil record the `uid` is undefined.
 */
const childsHomework: HomeTile = {
  ...homework,
  title: '今日作业',
  to: () => link('main.stuHomework', { uid: pupil.record?.bvinfo?.uid }),
};
const classTests: HomeTile = {
  title: '班测',
  icon: ClipboardList,
  tone: 'orange',
  to: () => link('main.correctRecord'),
};
const examList: HomeTile = { title: '考试', icon: GraduationCap, tone: 'orange', to: () => link('main.examList') };
const heldLessons: HomeTile = {
  title: '课堂回顾',
  icon: Presentation,
  tone: 'blue',
  to: () => link('main.classReview'),
};
const wrongs: HomeTile = { title: '错题本', icon: BookX, tone: 'orange', to: () => link('main.wrongQuestion') };
const track: HomeTile = { title: '学情跟踪', icon: ChartNoAxesCombined, to: () => link('main.stuStudyTrack') };
const conduct: HomeTile = {
  title: '家校表现',
  icon: MessageSquareHeart,
  tone: 'blue',
  to: () => link('main.weekPerform'),
};
const ownLessons: HomeTile = {
  title: '我的微课',
  icon: Clapperboard,
  to() {
    // Needs a signed-in user: destructuring throws if `info` is missing. Name and portrait come
    // from the account, whereas the id is the one that `idAtSchool` returns.
    const { name, portrait } = useUser().info!;
    return link('main.space', { id: idAtSchool(), name, avatar: portrait });
  },
};

const pushed: HomeTile = { title: '推送记录', icon: Send, to: () => link('main.teaHomework') };
const testRecords: HomeTile = {
  title: '班测记录',
  icon: ClipboardList,
  tone: 'blue',
  to: () => link('main.teaCorrectRecord'),
};
/** Scans answer cards with the phone's native scanner. */
const scanCards: HomeTile = { title: '扫卷', icon: ScanLine, to: () => link('main.cameraConfig', { type: 1 }) };
/**
 * Has the same title and icon as `examList`, but links to the teachers' list. The two never meet,
 * because they are in different roles' rows.
 */
const schoolExams: HomeTile = {
  title: '考试',
  icon: GraduationCap,
  tone: 'orange',
  to: () => link('main.teaExamList'),
};
/**
 * Opens the same screen as `scanCards`. The missing `type` is what tells that screen to take
 * photos instead.
 */
const photoCards: HomeTile = { title: '拍卷', icon: Camera, to: () => link('main.cameraConfig') };
const assign: HomeTile = { title: '布置作业', icon: PencilLine, to: () => link('main.homeworkAssign') };
const plans: HomeTile = { title: '备课', icon: NotebookText, tone: 'blue', to: () => link('main.lookLessons') };
const taught: HomeTile = { title: '课堂回顾', icon: Presentation, tone: 'blue', to: () => link('main.teaClassReview') };
/**
 * Only the link differs from the tile for pupils and parents, so a change to the title or icon of
 * `track` shows up here too. `written` reuses `conduct` in the same way.
 */
const classesTrack: HomeTile = { ...track, to: () => link('main.teaStudyTrack') };
const written: HomeTile = { ...conduct, to: () => link('main.teaWeekPerformance') };
const scanCode: HomeTile = { title: '扫一扫', icon: ScanQrCode, tone: 'orange', to: () => link('main.authorizeLogin') };

/** Tiles that need the classroom platform. They are hidden when zor runs inside the main app, because it then has no classroom session. */
const atSchool: Record<Role, HomeTile[]> = {
  [Role.teacher]: [
    pushed,
    assign,
    testRecords,
    schoolExams,
    ...(iasPlugin.isThere() ? [scanCards, photoCards] : []),
    taught,
    plans,
    classesTrack,
    written,
    scanCode,
  ],
  [Role.pupil]: [homework, classTests, examList, heldLessons, wrongs, track],
  [Role.parent]: [childsHomework, classTests, examList, heldLessons, wrongs, track, conduct],
};

/**
 * Shown in every run mode. Inside the main app these are the whole list, so a teacher gets three
 * tiles there.
 */
const always: Record<Role, HomeTile[]> = {
  [Role.teacher]: [ownLessons, favourites, watched],
  [Role.pupil]: [learning, quizzes, favourites],
  [Role.parent]: [learning, quizzes, favourites],
};

/** Returns a role's home tiles. Every screen that is not linked from elsewhere needs a tile here. */
export const tilesOf = (role: Role) => [...(runMode() === 'inside' ? [] : atSchool[role]), ...always[role]];
