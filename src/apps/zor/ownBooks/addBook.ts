import { textbookChooser } from '@/features/school/textbooks/chooseTextbook';
import { useTextbooks } from '@/features/school/textbooks/selection';
import { keepInAccount } from '@/kits/people/account/keepInAccount';
import { chooseOption } from '@/ui/choices/chooseOption';
import { stages } from '../stage';

export const mostBooks = 50;

/** Lesson plans, homework and the printed pages are about the same textbooks. */
export const refreshBooks = () => void useTextbooks().refresh().catch(() => {});

/** Adds a textbook of a school stage, which is asked for where it is not known. Resolves with the stage once one has been added. */
export async function addBook(known?: number) {
  const stage = known ?? (await chooseOption('学段', stages))?.id;
  if (!stage || !await textbookChooser(() => stage)()) return undefined;
  await keepInAccount(Promise.resolve({ hasTextbook: 1 }));
  refreshBooks();
  return stage;
}
