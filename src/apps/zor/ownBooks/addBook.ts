import { textbookChooser } from '@/features/school/textbooks/chooseTextbook';
import { useTextbooks } from '@/features/school/textbooks/selection';
import { updateAccount } from '@/kits/people/account/updateAccount';
import { chooseOption } from '@/ui/choices/chooseOption';
import { stages } from '../stage';

export const mostBooks = 50;

/** Reloads the shared textbook list, which lesson plans, homework and the e-textbook use too. */
export const refreshBooks = () =>
  void useTextbooks()
    .refresh()
    .catch(() => {});

/**
 * Lets the user add a textbook. First asks for the school stage, unless `known` gives it. Resolves with the stage even
 * if no success was reported, so that the caller reloads its list: the textbook may have been added although the reply was lost.
 */
export async function addBook(known?: number) {
  const stage = known ?? (await chooseOption('学段', stages))?.id;
  if (!stage) return undefined;
  if (await textbookChooser(() => stage)()) await updateAccount(Promise.resolve({ hasTextbook: 1 }));
  refreshBooks();
  return stage;
}
