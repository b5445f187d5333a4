import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { stageNames } from '@/kits/people/schooling/stages';
import { addTextbook, getOfferedBooks, getSchoolTypes, getVersions } from './api';

/** A group of options in one step of adding a textbook. If a step has several groups (the school stages), one is shown at a time. */
export interface ChoiceGroup {
  name?: string;
  options: { id: ID; title: string }[];
}

type Next = (id: ID, group: number) => Promise<boolean | undefined>;

const step = (title: string, load: () => Promise<ChoiceGroup[]>, next: Next, firstGroup = 0) =>
  useOverlays().open(() => import('./ChoicePage.vue'), { title, load, next, firstGroup });

/**
 * Returns a function that adds a textbook in three steps: subject, edition and volume. `stage`
 * returns the `SchoolStage` to preselect.
 */
export function textbookChooser(stage: () => number | undefined = () => undefined) {
  let subjects: ChoiceGroup[] | undefined;
  let lastGroup: number | undefined;

  const loadSubjects = async () =>
    (subjects ??= (await getSchoolTypes()).map(({ title, subjects: options }, place) => ({
      name: title || stageNames[place + 1],
      options,
    })));

  /** The returned function resolves with true once a textbook has been added. */
  return () =>
    step(
      '选择学科',
      loadSubjects,
      (subject, group) => {
        lastGroup = group;
        // The groups are the school stages in order, and the platform numbers those from 1.
        const schoolType = group + 1;
        return step(
          '教材版本',
          async () => [{ options: await getVersions(schoolType, subject) }],
          (version) =>
            step(
              '教材',
              async () => [{ options: await getOfferedBooks(schoolType, subject, version) }],
              async (book) => {
                const { loading, showTip } = usePrompt();
                await loading.during(addTextbook(book));
                showTip('设置成功');
                return true;
              },
            ),
        );
      },
      lastGroup ?? (stage() ?? 1) - 1,
    );
}
