import { dataOf, id, listOf, shape, text, type Clean, type ID } from '@/core/requests';
import { enterClassroom } from '@/kits/pupil';

const template = shape({ id, text });
export type Template = Clean<typeof template>;

export const categoryList = shape({ catalog: listOf(shape({ id, title: text, template: listOf(template) })) });
export type Category = Clean<typeof categoryList>['catalog'][number];

const ask = async (route: string, params?: Record<string, unknown>) => (await enterClassroom()).request.jsonp(`appraise/${route}`, params);

/** The teacher's own comments by category. */
export const getCategories = async () => dataOf(categoryList, await ask('catalogList')).catalog;
export const addCategory = (catalog: string) => ask('addCatalog', { catalog });
export const removeCategory = (catalogID: ID) => ask('delCatalog', { catalogID });
export const addTemplate = (catelogId: ID, words: string) => ask('addTemplate', { catelogId, text: words });
export const removeTemplate = (templateID: ID) => ask('delTemplate', { templateID });
