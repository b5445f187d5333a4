import { expect, it } from 'vitest';
import { outerNames } from './outerNames';

it.each([
  ['tab.eTextbook', 'main.eTextbook'],
  ['tab.stuHomework', 'main.stuHomework'],
  ['tab.stuExamList', 'main.examList'],
  ['tab.main', 'main.home'],
])('maps the external name %s to %s', (name, state) => expect(outerNames[name]).toBe(state));
