import { chooseOption } from './chooseOption';

/** Lets the user choose a part of a long page, and goes there: the parts are marked with `data-section`, in order. */
export async function chooseSection(title: string, names: string[], page: HTMLElement | null) {
  const chosen = await chooseOption(title, names.map((name, id) => ({ id, name })));
  if (chosen) page?.querySelectorAll('[data-section]')[chosen.id]?.scrollIntoView({ behavior: 'smooth', block: 'start' });
}
