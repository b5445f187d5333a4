import { id, maybeId, shape, text, type Clean } from '@/core/requests';

/** A child's request to buy a textbook course, as delivered in a system message. */
const purchaseRequest = shape({
  _id: id,
  /** The classroom uid of the requesting child. */
  childID: maybeId,
  purchaseData: shape({
    subjectName: text,
    version: text,
    textBookName: text,
    cover: text,
    schoolTypeName: text,
    teachCourseID: maybeId,
  }),
});
export type PurchaseRequest = Clean<typeof purchaseRequest>;

export function readRequest(items?: string): PurchaseRequest | undefined {
  try {
    return items ? purchaseRequest(JSON.parse(items)) : undefined;
  } catch {
    return undefined;
  }
}
