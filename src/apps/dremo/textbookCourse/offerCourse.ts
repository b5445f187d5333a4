import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { isOpenedByParent, offerPurchase } from '@/features/money/purchaseRequest/offerPurchase';
import { getCourse, type TeachCourse } from './api';

export const bookTitle = ({ subjectName, version, textBookName }: TeachCourse) =>
  `${subjectName} ${version} ${textBookName}`;

/** Opens the checkout in which the parent pays for a course. */
export const order = ({
  id: teachCourseID,
  subjectID,
  subjectName,
  textBookID,
  textBookName,
  version,
  schoolTypeName,
  cover,
}: TeachCourse) => {
  const purchaseData = {
    cover,
    subjectID,
    subjectName,
    teachCourseID,
    textBookID,
    textBookName,
    version,
    schoolTypeName,
  };
  return useNavigation().go('main.parentBuyAdd', { items: JSON.stringify({ purchaseData }), type: 2 });
};

const useCard = (course: TeachCourse) =>
  useNavigation().go('main.purchaseTeaCourse', {
    teaId: course.id,
    title: bookTitle(course),
    cover: course.cover,
    subject: course.subjectName,
    version: course.version,
    schoolTypeName: course.schoolTypeName,
  });

const course = 'syncCourse';

/** Loads a course that is not paid for, and offers it for purchase. */
export async function offerCourse(teachCourseID: ID | undefined, heading: string) {
  const found = await usePrompt().loading.toOpen(getCourse(teachCourseID));
  return found && offer(found, heading);
}

export async function offer(found: TeachCourse, heading: string) {
  if (!isOpenedByParent()) return offerPurchase({ course, teachCourseID: found.id }, () => useCard(found), heading);
  return (await usePrompt().confirm({ body: heading, ok: '购买课程' })) && order(found);
}
