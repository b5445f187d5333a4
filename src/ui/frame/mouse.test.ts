import { beforeEach, expect, it } from 'vitest';
import './mouse';

const seen: string[] = [];
const target = document.body.appendChild(document.createElement('p'));
for (const type of ['touchstart', 'touchmove', 'touchend', 'click'])
  target.addEventListener(type, (event) => {
    const finger = (event as TouchEvent).touches?.[0];
    seen.push(finger ? `${type} ${finger.clientX}` : type);
  });

const point = (type: string, clientX: number, init: PointerEventInit = {}, element: Element = document.body) =>
  element.dispatchEvent(
    new PointerEvent(`pointer${type}`, { bubbles: true, pointerType: 'mouse', buttons: 1, clientX, ...init }),
  );
const press = (init?: PointerEventInit) => point('down', 100, init, target);
const click = (detail = 1) => target.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));

beforeEach(() => void (seen.length = 0));

it.each<[string, () => void, string[]]>([
  [
    'a click that trembles',
    () => {
      press();
      point('move', 104);
      point('up', 104, { buttons: 0 });
      click();
    },
    ['touchstart 100', 'touchend', 'click'],
  ],
  [
    'a drag that comes back, after which only the keyboard clicks',
    () => {
      press();
      for (const x of [150, 100]) point('move', x);
      point('up', 100, { buttons: 0 });
      click();
      click(0);
    },
    ['touchstart 100', 'touchmove 150', 'touchmove 100', 'touchend', 'click'],
  ],
  [
    'a drag whose release the browser does not report, then a finger',
    () => {
      press();
      point('move', 150);
      for (const x of [160, 170]) point('move', x, { buttons: 0 });
      press({ pointerType: 'touch' });
      click();
    },
    ['touchstart 100', 'touchmove 150', 'touchend', 'click'],
  ],
  [
    'the right button',
    () => {
      press({ button: 2, buttons: 2 });
      point('move', 150, { buttons: 2 });
    },
    [],
  ],
])('sends the touches and the clicks of %s', (_, act, expected) => {
  act();
  expect(seen).toEqual(expected);
});
