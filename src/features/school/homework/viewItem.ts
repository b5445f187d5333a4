import { openResource } from '@/kits/resources';
import { viewOf } from '@/kits/resources/resourceTypes';
import type { HomeworkItem } from './detail';
import { kindOf } from './items';

/** Opens the item's resource. Calls `finished` once the pupil has studied it, or at once for a text item. */
export async function viewItem(item: HomeworkItem, finished?: () => void) {
  if (kindOf(item) === 'text') return finished?.();
  const { contentID, thumb, title, size, isFavorite } = item;
  const url = item.url as string | string[] | undefined;
  const view = viewOf({ type: item.resourceType });
  await openResource(
    {
      id: contentID,
      title,
      size,
      itype: view,
      type: item.resourceType,
      isfavorite: isFavorite,
      url: url?.length || view !== 'pictures' || !thumb ? url : [thumb],
      finishItem: finished,
      // Hide the favourite button if the resource has no id.
      isHideFavor: contentID === undefined,
    },
    item,
  );
}
