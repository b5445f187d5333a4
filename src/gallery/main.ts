/**
 * Entry point of the component gallery, which shows shared components with sample content. It is not part of a release.
 * A component's gallery page is the file `<name>.gallery.vue` next to it.
 */
import '@/core/start/polyfills';
import type { Component } from 'vue';
import { marevo } from '@/apps/marevo/profile';
import { useUser } from '@/core/session';
import { startApp } from '@/core/start/startApp';
import { getClassroom } from '@/kits/pupil';
import AppFrame from '@/ui/frame/AppFrame.vue';
import '@/ui/theme/theme.css';
import './gallery.css';
import GalleryList from './GalleryList.vue';
import { pageName } from './pages';

const pages = Object.entries(import.meta.glob<{ default: Component }>('../**/*.gallery.vue'));

/** Signs in as the sample school's first parent, because some components make requests to the platforms. */
async function signIn() {
  const user = useUser();
  await user.deviceLogin();
  await user.login({ username: '13800138000', pwd: 'Marevo2026' });
  await getClassroom();
}

const toList = async () => ({ default: GalleryList });

void startApp(
  {
    ...marevo,
    homeState: 'init',
    signInState: 'init',
    shells: {},
    features: [
      {
        states: {
          init: '/init',
          ...Object.fromEntries(pages.map(([path]) => [pageName(path), `/${pageName(path)}?id`])),
        },
        screens: { init: toList, ...Object.fromEntries(pages.map(([path, load]) => [pageName(path), load])) },
      },
    ],
  },
  AppFrame,
).then(signIn);

declare module '@/core/navigation/types' {
  interface AppStates {
    /** States of the example screens (detail, form, report), which link to each other. */
    gallery: { detailModel: '/detailModel?id'; formModel: '/formModel'; reportModel: '/reportModel' };
  }
}
