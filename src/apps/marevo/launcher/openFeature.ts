import { useAppState } from '@/core/launcher/appState';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/family';
import { childFeatures, classroomFeatures, type FeatureName, type FeatureOptions, type Target } from './features';

/** Where a feature leads for the selected child; a text where it cannot be opened. */
function targetOf(name: FeatureName, options: FeatureOptions): Target | string {
  const child = useFamily().childS;
  if (!child) return '请添加孩子';
  if (!(name in classroomFeatures)) return childFeatures[name as keyof typeof childFeatures]({ ...options, child });
  if (!child.bvinfo) return '当前孩子没有关联Banvo账号！';
  return classroomFeatures[name as keyof typeof classroomFeatures]({ ...options, child, classroom: child.bvinfo });
}

const openers = { pluvo: 'goPluvo', dremo: 'goDremo', svapp: 'goSvapp', zor: 'goZor' } as const;

/** Opens a feature for the selected child, in this app or in a sub-app, or tells why it cannot. */
export function openFeature(name: FeatureName, options: FeatureOptions = {}) {
  const target = targetOf(name, options);
  if (typeof target === 'string') return usePrompt().showTip(target);
  if (!('app' in target)) return void useNavigation().open(target);
  const account = useUser();
  const family = useFamily();
  useAppState()[openers[target.app]](target.state, {
    ...target.params,
    ssk: family.childS!.ssk,
    ...(target.app === 'dremo' && { hostSsk: account.user.ssk }),
  });
}
