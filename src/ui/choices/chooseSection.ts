import { chooseOption } from './chooseOption';

/**
 * Lets the user choose a section of a long screen and scrolls to it. Each section's element
 * must have `data-section`, and `names` must list them in DOM order.
 */
export async function chooseSection(title: string, names: string[], page: HTMLElement | null) {
  const chosen = await chooseOption(
    title,
    names.map((name, id) => ({ id, name })),
  );
  if (chosen)
    page?.querySelectorAll('[data-section]')[chosen.id]?.scrollIntoView({ behavior: 'smooth', block: 'start' });
}
