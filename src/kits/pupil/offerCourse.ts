import { useNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, showFailure } from '@/core/requests';
import { pupil } from './pupil';

/** Says that the course is missing, and leads to where it is bought. */
export async function offerCourse(body = '您还未购买课程，购买课程开始Pluvo之旅吧', offer: Link = pupil.offer) {
  if (await usePrompt().confirm({ body, ok: '购买课程', cancel: '知道了' })) await useNavigation().open(offer);
}

/** How the academy refuses what belongs to a course that was not bought. */
const notBought = 66;

/** Tells why something failed; where only the course is missing, offers that. */
export async function showFailureOrOffer(error: unknown, offer?: Link) {
  if (error instanceof RequestFailure && error.status === notBought) await offerCourse(undefined, offer);
  else showFailure(error);
}
