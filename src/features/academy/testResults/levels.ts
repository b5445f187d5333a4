/** The five levels of the review course's tests, each with its minimum score rate. */
export const levels = [0, 20, 40, 60, 80].map((from, index) => ({ level: index + 1, from }));

const remarks = {
  basics: '尚未熟练掌握基础知识，不能灵活运用解题方法和数学技巧解题',
  methods: '数学基础较扎实，做题方法及技巧还需进一步提高',
  good: '真棒，你的数学基础很扎实，能较好的掌握做题方法及技巧',
};

/** Returns the level, from 1 to 5, or 0 if there is no rate. */
export const levelOf = (scoreRate = -1) => levels.filter(({ from }) => scoreRate >= from).length;

export const remarkOn = (level: number) =>
  ['', remarks.basics, remarks.basics, remarks.basics, remarks.methods, remarks.good][level]!;
