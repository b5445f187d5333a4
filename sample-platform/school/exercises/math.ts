/*
 * Holds the mathematics exercises for grades 6, 8 and 10. Some are written out; others come from a
 * template that series runs over a few numbers, computing both the right answer and a typical
 * wrong one. The numbers are therefore part of the design: they must give tidy results and must
 * not let a wrong answer coincide with the right one. A leading √ marks a right option, and the
 * first text for each blank is the right answer.
 */
import {
  answer,
  blanks,
  chooseSeveral,
  comprehensive,
  exercisesOf,
  judgement,
  multiple,
  question,
  single,
} from './exercise';

/**
 * Only the name is filled in here. {origin} has no dollar sign, so it stays in the string as a
 * literal marker, as it does in the video addresses.
 */
const figure = (name: string) => `<p><img src="{origin}/files/figures/${name}.svg"></p>`;

/** Generates variants of an exercise with different numbers. */
const series = <T>(numbers: number[], write: (n: number) => T) => numbers.map(write);

/**
 * In the option √<i>√</i>2 the first √ is the mark and the second, inside the tag, belongs to the
 * number. The templates work like this: 7 sides give (7 − 2) × 180 = 900, against 1260 without the
 * subtraction; a factor of 2 gives legs 10 and 24 with hypotenuse 26, against 34 for their sum; 97
 * gives 9409, against 9309. For powers, 3 gives exponents 5 and 6, each the wrong answer to the
 * other blank. The number 2 would not work there, as 2 + 2 and 2 × 2 are equal.
 */
const junior = exercisesOf(2, 8, 2001, [
  single(
    '三角形的边',
    2,
    '下列长度的三条线段，能组成三角形的是（　　）',
    ['1，2，3', '2，2，5', '√3，4，5', '3，5，9'],
    {
      idea: '<p>只需比较较短两边之和与最长边。</p>',
      analysis: '<p>3 + 4 &gt; 5，能组成三角形；其余各组较短两边之和都不大于最长边。</p>',
    },
  ),
  single(
    '多边形的内角和',
    3,
    '一个多边形的内角和是 720°，这个多边形是（　　）',
    ['四边形', '五边形', '√六边形', '七边形'],
    {
      analysis: '<p>(n − 2) × 180° = 720°，解得 n = 6。</p>',
    },
  ),
  single(
    '全等三角形的判定',
    4,
    `${figure('congruent')}<p>如图，AB = AD，∠BAC = ∠DAC，则判定 △ABC ≌ △ADC 的依据是（　　）</p>`,
    ['SSS', '√SAS', 'ASA', 'AAS'],
    {
      idea: '<p>别忘了公共边 AC。</p>',
      ideaVideo: '{origin}/files/lesson.mp4',
    },
  ),
  blanks(
    '勾股定理',
    3,
    `${figure('right-triangle')}<p>如图，在 Rt△ABC 中，∠C = 90°，AC = 3，BC = 4，则 AB = ＿＿＿＿，斜边上的高是 ＿＿＿＿。</p>`,
    [
      ['5', '7'],
      ['2.4', '2', '12'],
    ],
    { analysis: '<p>由面积相等，3 × 4 = 5 × h，所以 h = 2.4。</p>' },
  ),
  multiple('无理数', 5, '<p>下列各数中，是无理数的有（　　）</p>', ['0', '√π', '√<i>√</i>2', '22/7'], {
    analysis: '<p>22/7 是分数，属于有理数。</p>',
  }),
  single('平面直角坐标系', 3, '点 P(−3, 4) 到 x 轴的距离是（　　）', ['3', '√4', '5', '−3'], {
    idea: '<p>到 x 轴的距离看纵坐标。</p>',
  }),
  judgement('平面直角坐标系', 2, '点 (−2, 0) 在 y 轴上。', false, { analysis: '<p>纵坐标为 0 的点在 x 轴上。</p>' }),
  single('幂的运算', 3, '下列运算正确的是（　　）', [
    '√a<sup>2</sup> · a<sup>3</sup> = a<sup>5</sup>',
    '(a<sup>2</sup>)<sup>3</sup> = a<sup>5</sup>',
    'a<sup>6</sup> ÷ a<sup>2</sup> = a<sup>3</sup>',
    'a + a = a<sup>2</sup>',
  ]),
  question(
    '乘法公式',
    5,
    '<p>先化简，再求值：(x + 2)(x − 2) − (x − 1)<sup>2</sup>，其中 x = 3。</p>',
    [
      [
        '<p>原式 = x<sup>2</sup> − 4 − x<sup>2</sup> + 2x − 1 = 2x − 5。</p><p>当 x = 3 时，原式 = 1。</p>',
        '<p>原式 = x<sup>2</sup> − 4 − x<sup>2</sup> − 2x + 1 = −2x − 3，当 x = 3 时，原式 = −9。</p>',
        '<p>原式 = −3</p>',
      ],
    ],
    { idea: '<p>完全平方式前面是减号，去括号时每一项都要变号。</p>' },
  ),
  single(
    '一次函数的图象',
    4,
    '一次函数 y = −2x + 1 的图象不经过（　　）',
    ['第一象限', '第二象限', '√第三象限', '第四象限'],
    {
      idea: '<p>先看 k 的符号，再看图象与 y 轴的交点。</p>',
      ideaVideo: '{origin}/files/lesson.mp4',
    },
  ),
  comprehensive(
    '一次函数的应用',
    7,
    '<p>某景区为家庭游客推出两种购票方案：</p><table border="1"><tr><th>方案</th><th>年卡（元）</th><th>每次门票（元）</th></tr>' +
      '<tr><td>甲</td><td>0</td><td>30</td></tr><tr><td>乙</td><td>100</td><td>10</td></tr></table>' +
      '<p>设一年内游玩 x 次，所需总费用为 y 元。</p>',
    chooseSeveral(
      '关于乙方案，下列说法正确的有（　　）',
      ['√y = 10x + 100', 'y 与 x 成正比例', '√每多游玩一次，总费用增加 10 元', '游玩 3 次比甲方案便宜'],
      { score: 4 },
    ),
    answer(
      '一年内游玩多少次时，两种方案的费用相同？',
      [['<p>由 30x = 10x + 100，解得 x = 5。所以游玩 5 次时费用相同。</p>', '<p>x = 5</p>', '<p>10 次</p>']],
      { score: 6 },
    ),
    answer(
      '小林一家计划今年去 8 次，选哪种方案更合算？能节省多少元？',
      [
        [
          '<p>甲：30 × 8 = 240（元）；乙：10 × 8 + 100 = 180（元）。选乙方案，可节省 60 元。</p>',
          '<p>选乙方案更合算。</p>',
          '<p>选甲方案，不用办卡。</p>',
        ],
      ],
      { score: 6, idea: '<p>分别算出两种方案 8 次的费用，再比较。</p>' },
    ),
  ),
  question('全等三角形的判定', 6, `${figure('congruent')}<p>如图，AB = AD，CB = CD。求证：∠B = ∠D。</p>`, [
    [
      '<p>证明：在 △ABC 和 △ADC 中，AB = AD，CB = CD，AC = AC，</p><p>∴ △ABC ≌ △ADC（SSS），∴ ∠B = ∠D。</p>',
      '<p>因为 △ABC ≌ △ADC，所以 ∠B = ∠D。</p>',
      '<p>由图可知 ∠B = ∠D。</p>',
    ],
  ]),
  ...series([7, 8, 9, 10, 12], (sides) =>
    blanks('多边形的内角和', 3, `<p>${sides} 边形的内角和是 ＿＿＿＿°。</p>`, [
      [String((sides - 2) * 180), String(sides * 180)],
    ]),
  ),
  ...series([2, 3, 4, 5], (times) =>
    single('勾股定理', 3, `直角三角形的两条直角边长分别为 ${5 * times} 和 ${12 * times}，则斜边长为（　　）`, [
      String(17 * times),
      `√${13 * times}`,
      String(7 * times),
      String(15 * times),
    ]),
  ),
  ...series([3, 4, 6, 7], (n) =>
    blanks(
      '幂的运算',
      2,
      `<p>计算：a<sup>${n}</sup> · a<sup>2</sup> = ＿＿＿＿，(a<sup>${n}</sup>)<sup>2</sup> = ＿＿＿＿。</p>`,
      [
        [`a<sup>${n + 2}</sup>`, `a<sup>${n * 2}</sup>`],
        [`a<sup>${n * 2}</sup>`, `a<sup>${n + 2}</sup>`],
      ],
    ),
  ),
  ...series([2, 3, 5, 6], (k) =>
    single('一次函数的图象', 4, `直线 y = ${k}x − ${k * 2} 与 x 轴的交点坐标是（　　）`, [
      '√(2, 0)',
      `(0, −${k * 2})`,
      '(−2, 0)',
      `(${k + 2}, 0)`,
    ]),
  ),
  ...series([97, 102, 198], (n) =>
    blanks('乘法公式', 5, `<p>用乘法公式计算：${n}<sup>2</sup> = ＿＿＿＿。</p>`, [
      [String(n * n), String(n * n - 100)],
    ]),
  ),
]);

/**
 * The last two groups are computed. For x² < n², 3 gives (−3, 3), against the one-sided x < 3. For
 * the smallest a + b with ab = n, the answer is twice the root of n: 9 gives 6, against 9 itself.
 * Those numbers must be perfect squares to keep the answer whole, and 4 is unusable because twice
 * its root is again 4. The less-than sign is written as &lt; since these texts are HTML.
 */
const senior = exercisesOf(2, 10, 2101, [
  single('集合的运算', 3, '已知集合 A = {x | −1 &lt; x &lt; 2}，B = {0, 1, 2}，则 A ∩ B =（　　）', [
    '{0}',
    '√{0, 1}',
    '{0, 1, 2}',
    '{1, 2}',
  ]),
  single('充分条件与必要条件', 5, '“x &gt; 1”是“x<sup>2</sup> &gt; 1”的（　　）', [
    '√充分不必要条件',
    '必要不充分条件',
    '充要条件',
    '既不充分也不必要条件',
  ]),
  single('一元二次不等式', 4, '不等式 x<sup>2</sup> − x − 6 &lt; 0 的解集是（　　）', [
    '(−3, 2)',
    '√(−2, 3)',
    '(−∞, −2) ∪ (3, +∞)',
    '(2, 3)',
  ]),
  blanks('基本不等式', 6, '<p>已知 x &gt; 0，则 x + 4/x 的最小值是 ＿＿＿＿，此时 x = ＿＿＿＿。</p>', [
    ['4', '2'],
    ['2', '4', '1'],
  ]),
  multiple('函数的单调性', 6, '<p>下列函数中，在 (0, +∞) 上单调递增的有（　　）</p>', [
    '√y = x<sup>2</sup>',
    '√y = 2x + 1',
    'y = 1/x',
    'y = −x<sup>2</sup>',
  ]),
  blanks('函数的定义域', 4, '<p>函数 y = √(x − 1) + 1/(x − 3) 的定义域是 ＿＿＿＿。</p>', [
    ['[1, 3) ∪ (3, +∞)', '[1, +∞)', 'x ≠ 3'],
  ]),
  question(
    '函数的单调性',
    7,
    '<p>用定义证明：函数 f(x) = x + 1/x 在 (1, +∞) 上单调递增。</p>',
    [
      [
        '<p>任取 1 &lt; x<sub>1</sub> &lt; x<sub>2</sub>，f(x<sub>1</sub>) − f(x<sub>2</sub>) = (x<sub>1</sub> − x<sub>2</sub>)(1 − 1/(x<sub>1</sub>x<sub>2</sub>)) &lt; 0，</p><p>所以 f(x) 在 (1, +∞) 上单调递增。</p>',
        '<p>f(x<sub>1</sub>) − f(x<sub>2</sub>) = x<sub>1</sub> − x<sub>2</sub> + 1/x<sub>1</sub> − 1/x<sub>2</sub> &lt; 0，所以单调递增。</p>',
        '<p>取 x = 2 和 3 代入，函数值变大，所以递增。</p>',
      ],
    ],
    { idea: '<p>作差后要变形到能判断符号为止。</p>' },
  ),
  ...series([3, 5, 6, 7], (n) =>
    blanks('一元二次不等式', 3, `<p>不等式 x<sup>2</sup> &lt; ${n * n} 的解集是 ＿＿＿＿。</p>`, [
      [`(−${n}, ${n})`, `x &lt; ${n}`],
    ]),
  ),
  ...series([9, 16, 25, 36], (n) =>
    blanks('基本不等式', 5, `<p>已知 a &gt; 0，b &gt; 0，ab = ${n}，则 a + b 的最小值是 ＿＿＿＿。</p>`, [
      [String(Math.sqrt(n) * 2), String(n)],
    ]),
  ),
]);

/**
 * The fraction series cancels to 2/n: for 3 the task is 3/7 × 14/9 = 42/63 = 2/3. The wrong answer
 * adds numerators and denominators instead, which gives 17/16. An open question lists its sample
 * answers from complete to wrong, here 198 with working, then a slip in the second step, then a
 * bare 200.
 */
const primary = exercisesOf(2, 6, 2201, [
  single('分数乘法', 2, '一根绳子长 12 米，用去它的 3/4，还剩（　　）米。', ['9', '√3', '4', '8']),
  blanks('圆的周长', 3, '<p>一个圆的直径是 10 厘米，它的周长是 ＿＿＿＿ 厘米。（π 取 3.14）</p>', [
    ['31.4', '62.8', '78.5'],
  ]),
  blanks('圆的面积', 4, '<p>一个圆形花坛的半径是 3 米，它的面积是 ＿＿＿＿ 平方米。（π 取 3.14）</p>', [
    ['28.26', '18.84'],
  ]),
  judgement('百分数的意义', 2, '一根绳子长 80% 米。', false, {
    analysis: '<p>百分数只表示两个量的倍比关系，不能带单位。</p>',
  }),
  question('百分数的应用', 5, '<p>一件上衣原价 200 元，先涨价 10%，再降价 10%，现价多少元？</p>', [
    ['<p>200 × 1.1 × 0.9 = 198（元）</p>', '<p>200 × 1.1 = 220，220 − 20 = 200（元）</p>', '<p>200 元</p>'],
  ]),
  ...series([3, 5, 7, 9], (n) =>
    blanks('分数乘法', 2, `<p>计算：3/7 × 14/${n * 3} = ＿＿＿＿。</p>`, [[`2/${n}`, `17/${n * 3 + 7}`]]),
  ),
]);

/**
 * Grades follow each other as 8, 10, 6. Selection by grade does not depend on this order, but the
 * joined list of all subjects keeps it.
 */
export const mathExercises = [...junior, ...senior, ...primary];
