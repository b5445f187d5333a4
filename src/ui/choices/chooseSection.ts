import { chooseOption } from './chooseOption';

/** Lets the user choose a section of a long page and scrolls to it. The sections have `data-section`, in the order of `names`. */
export async function chooseSection(title: string, names: string[], page: HTMLElement | null) {
  const chosen = await chooseOption(title, names.map((name, id) => ({ id, name })));
  if (chosen) page?.querySelectorAll('[data-section]')[chosen.id]?.scrollIntoView({ behavior: 'smooth', block: 'start' });
}
