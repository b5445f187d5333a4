import { blanks, double, exercisesOf, judgement, single } from './exercise';

/** Exercises of several subjects, which give the review paper one exercise of every type. */
export const mixedExercises = exercisesOf(2, 9, 9101, [
  single(
    '二次函数',
    4,
    '<p>已知二次函数 y = x<sup>2</sup> − 4x + 3，则它的图象的顶点坐标是（　　）</p>',
    ['√(2, −1)', '(−2, −1)', '(2, 1)', '(−2, 1)'],
    {
      idea: '<p>把一般式配方成顶点式，顶点就能直接读出来。</p>',
      ideaVideo: '{origin}/files/lesson.mp4',
      analysis: '<p>y = x<sup>2</sup> − 4x + 3 = (x − 2)<sup>2</sup> − 1，所以顶点坐标是 (2, −1)。</p>',
    },
  ),
  judgement('菱形', 3, '<p>对角线互相垂直的四边形是菱形。</p>', false, { analysis: '<p>还需要对角线互相平分。</p>' }),
  blanks('化学式', 4, '<p>水的化学式是＿＿＿＿，其中氢元素与氧元素的质量比是＿＿＿＿。</p>', [
    ['H<sub>2</sub>O', 'HO<sub>2</sub>'],
    ['1 : 8', '2 : 1'],
  ]),
  double('物质的变化', 3, '<p>下列现象属于物理变化的有（两项）（　　）</p>', [
    '√冰雪融化',
    '纸张燃烧',
    '√玻璃破碎',
    '铁钉生锈',
  ]),
]);
