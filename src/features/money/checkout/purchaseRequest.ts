import { id, maybeId, shape, text, type Clean } from '@/core/requests';

/** A child's wish for a textbook course, as a system message brings it. */
const purchaseRequest = shape({
  _id: id,
  /** The classroom uid of the child who wishes. */
  childID: maybeId,
  purchaseData: shape({ subjectName: text, version: text, textBookName: text, cover: text, schoolTypeName: text, teachCourseID: maybeId }),
});
export type PurchaseRequest = Clean<typeof purchaseRequest>;

export function readRequest(items?: string): PurchaseRequest | undefined {
  try {
    return items ? purchaseRequest(JSON.parse(items)) : undefined;
  } catch {
    return undefined;
  }
}
