import { openResource } from '@/kits/resources';
import { viewOf } from '@/kits/resources/resourceTypes';
import type { HomeworkItem } from './detail';
import { kindOf } from './items';

/** Shows what an item holds; `finished` is called once it counts as studied. */
export async function viewItem(item: HomeworkItem, finished?: () => void) {
  if (kindOf(item) === 'text') return finished?.();
  const { contentID, thumb, title, duration, isFavorite, swlid, host, uname } = item;
  const url = item.url as string | string[] | undefined;
  const view = viewOf({ type: item.resourceType });
  await openResource({
    id: contentID, title, itype: view, type: item.resourceType, isfavorite: isFavorite,
    url: url?.length || view !== 'pictures' || !thumb ? url : [thumb],
    finishItem: finished,
    // Only what has an id can be a favourite.
    isHideFavor: contentID === undefined,
  }, { status: Number(item.status), duration, title, swlid, host, uname });
}
