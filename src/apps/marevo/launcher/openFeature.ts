import { useAppState } from '@/core/launcher/appState';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { pupil, useFamily } from '@/kits/pupil';
import {
  childFeatures,
  classroomFeatures,
  type FeatureName,
  type FeatureOptions,
  type SubAppTarget,
  type Target,
} from './features';

/** Returns a feature's target for the selected child, or an error message if it cannot be opened. */
function targetOf(name: FeatureName, options: FeatureOptions): Target | string {
  const child = useFamily().childS;
  if (!child) return '请添加孩子';
  if (!(name in classroomFeatures)) return childFeatures[name as keyof typeof childFeatures]({ ...options, child });
  if (!child.bvinfo) return pupil.words.noClassroom;
  return classroomFeatures[name as keyof typeof classroomFeatures]({ ...options, child, classroom: child.bvinfo });
}

/** Returns the sub-app that a feature opens in, if any. */
export function subAppOf(name: FeatureName, options: FeatureOptions = {}) {
  const target = targetOf(name, options);
  return typeof target === 'object' && 'app' in target ? target.app : undefined;
}

const openers = { pluvo: 'goPluvo', dremo: 'goDremo', svapp: 'goSvapp', zor: 'goZor' } as const;

/** Opens a sub-app's screen as the selected child. */
function openSubAppScreen({ app, state, params }: SubAppTarget) {
  useAppState()[openers[app]](state, {
    ...params,
    ssk: useFamily().childS!.ssk,
    ...(app === 'dremo' && { hostSsk: useUser().user.ssk }),
  });
}

/** Opens a feature for the selected child, in this app or in a sub-app. If it cannot be opened, a toast gives the reason. */
export function openFeature(name: FeatureName, options: FeatureOptions = {}) {
  const target = targetOf(name, options);
  if (typeof target === 'string') return usePrompt().showTip(target);
  if ('app' in target) openSubAppScreen(target);
  else void useNavigation().open(target);
}
