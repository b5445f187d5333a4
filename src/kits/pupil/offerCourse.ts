import { useNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, showFailure } from '@/core/requests';
import { pupil } from './pupil';

/** Tells the user that the course isn't bought yet and offers to open the purchase screen. */
export async function offerCourse(body = '您还未购买课程，购买课程开始Pluvo之旅吧', offer: Link = pupil.offer!) {
  if (await usePrompt().confirm({ body, ok: '购买课程', cancel: '知道了' })) await useNavigation().open(offer);
}

/** The academy's error status for content of a course that wasn't bought. */
const notBought = 66;

/** Shows a request's error. If the error is that the course isn't bought and this app sells it, offers to buy it instead. */
export async function showFailureOrOffer(error: unknown, offer = pupil.offer) {
  if (offer && error instanceof RequestFailure && error.status === notBought) await offerCourse(undefined, offer);
  else showFailure(error);
}
