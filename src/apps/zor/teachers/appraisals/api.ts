import { dataOf, id, listOf, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';

const template = shape({ id, text });
export type Template = Clean<typeof template>;

export const categoryList = shape({ catalog: listOf(shape({ id, title: text, template: listOf(template) })) });
export type Category = Clean<typeof categoryList>['catalog'][number];

const ask = async (route: string, params?: Record<string, unknown>) =>
  (await getClassroom()).request.jsonp(`appraise/${route}`, params);

/** Returns the teacher's own comments by category. */
export const getCategories = async () => dataOf(categoryList, await ask('catalogList')).catalog;
export const removeCategory = (catalogID: ID) => ask('delCatalog', { catalogID });
export const removeTemplate = (templateID: ID) => ask('delTemplate', { templateID });

// `addCategory` and `addTemplate` send nothing if the category or comment already exists, for example after a try whose reply was lost.
export const addCategory = async (catalog: string) =>
  (await getCategories()).some(({ title }) => title === catalog) || ask('addCatalog', { catalog });

export async function addTemplate(catelogId: ID, words: string) {
  const category = (await getCategories()).find((one) => sameId(one.id, catelogId));
  return category?.template.some((one) => one.text === words) || ask('addTemplate', { catelogId, text: words });
}
