import { Clapperboard, ClipboardCheck, Heart, History, PencilLine, Send } from '@lucide/vue';
import { link, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import type { IconTile } from '@/ui/list/IconTiles.vue';
import { Role } from '../roles';

export interface HomeTile extends IconTile {
  to: () => Link;
}

const favourites: HomeTile = { title: '我的收藏', icon: Heart, tone: 'orange', to: () => link('main.myFavor') };
const watched: HomeTile = { title: '我的浏览', icon: History, tone: 'blue', to: () => link('main.browsingHistory') };
const learning: HomeTile = { title: '学习记录', icon: History, tone: 'blue', to: () => link('main.homework') };
const quizzes: HomeTile = { title: '小测记录', icon: ClipboardCheck, to: () => link('main.examRecord') };
const ownLessons: HomeTile = {
  title: '我的微课',
  icon: Clapperboard,
  to() {
    const { uid, name, portrait } = useUser().info!;
    return link('main.space', { id: uid, name, avatar: portrait });
  },
};

const pushed: HomeTile = { title: '推送记录', icon: Send, to: () => link('main.teaHomework') };
const assign: HomeTile = { title: '布置作业', icon: PencilLine, to: () => link('main.homeworkAssign') };

/** How each role reaches its screens: one that has no row elsewhere has its tile here. */
export const tiles: Record<Role, HomeTile[]> = {
  [Role.teacher]: [pushed, assign, ownLessons, favourites, watched],
  [Role.pupil]: [learning, quizzes, favourites],
  [Role.parent]: [learning, quizzes, favourites],
};
