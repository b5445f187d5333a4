const fromTheme = 'Use a variable of src/ui/theme/theme.css';

/** Font sizes and colours must come from the theme, the only file that may contain literal values. */
export default {
  overrides: [{ files: ['**/*.vue'], customSyntax: 'postcss-html' }],
  rules: {
    'color-no-hex': [true, { message: fromTheme }],
    'color-named': ['never', { message: fromTheme }],
    'function-disallowed-list': [['rgb', 'rgba', 'hsl', 'hsla'], { message: fromTheme }],
    'declaration-property-value-disallowed-list': [
      { 'font-size': ['/\\d(px|r?em)/'], font: ['/\\d(px|r?em)/'] },
      { message: fromTheme },
    ],
    'selector-pseudo-class-disallowed-list': [
      ['is', 'where'],
      { message: 'Chromium 80 and iOS 13.4 drop the whole rule. List the selectors' },
    ],
  },
  ignoreFiles: ['src/ui/theme/theme.css'],
};
