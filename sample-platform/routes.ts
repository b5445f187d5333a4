import { routes as account } from './features/account';
import { routes as classroom } from './features/classroom';
import { routes as home } from './features/home';
import { routes as places } from './features/places';
import { routes as questions } from './features/questions';
import { routes as resources } from './features/resources';
import { routes as scan } from './features/scan';
import { routes as signIn } from './features/signIn';
import { routes as studyTrack } from './features/studyTrack';
import { routes as update } from './features/update';
import { routes as uploads } from './features/uploads';
import type { Routes } from './types';

/** Every route that the sample platform answers; a feature adds its own file here. */
export const routes: Routes = { ...account, ...classroom, ...home, ...places, ...questions, ...resources, ...scan, ...signIn, ...studyTrack, ...update, ...uploads };
