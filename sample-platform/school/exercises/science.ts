/*
 * Holds the physics exercises for grades 8 and 10. Fixed exercises come first in each list,
 * followed by calculations generated from a few numbers, with the right answers and the typical
 * mistakes derived from the same number. Options mark right choices with a leading √, and blanks
 * list the right answer first.
 */
import {
  answer,
  blanks,
  choose,
  comprehensive,
  double,
  exercisesOf,
  judgement,
  multiple,
  question,
  single,
} from './exercise';

const figure = (name: string) => `<p><img src="{origin}/files/figures/${name}.svg"></p>`;

/**
 * The speed drill always has the answers 72 and 20, because the distance is hours × 72; the wrong
 * 259.2 comes from multiplying by 3.6 instead of dividing. In the echo drill, 170 m takes 1 s
 * there and back, and the wrong answer 340 forgets to halve. Distances must be multiples of 170 to
 * keep the seconds whole.
 */
const juniorPhysics = exercisesOf(4, 8, 4001, [
  single('长度和时间的测量', 2, '一支新铅笔的长度最接近（　　）', ['2 cm', '√18 cm', '50 cm', '1 m']),
  double('熔化和凝固', 4, '<p>下列现象中，需要吸热的有（两项）（　　）</p>', [
    '√冰雪消融',
    '湖水结冰',
    '√衣服晾干',
    '草叶上结霜',
  ]),
  multiple('声音的特性', 4, '<p>关于声音的特性，下列说法正确的有（　　）</p>', [
    '√响度与振幅有关',
    '√音调与频率有关',
    '响度越大，音调越高',
    '√可以根据音色辨别不同的乐器',
  ]),
  judgement('声音的产生与传播', 2, '声音可以在真空中传播。', false),
  comprehensive(
    '熔化和凝固',
    6,
    `<p>下图是某种晶体熔化时温度随时间变化的图象。</p>${figure('melting')}`,
    choose('该晶体的熔点是（　　）', ['0 ℃', '√48 ℃', '5 ℃', '12 ℃'], { score: 3 }),
    answer(
      '熔化过程持续了多长时间？这段时间内它的温度有什么特点？',
      [['<p>持续 7 min，吸热但温度保持不变。</p>', '<p>12 min，温度不变。</p>', '<p>温度一直升高。</p>']],
      { score: 5 },
    ),
  ),
  question(
    '光的反射',
    5,
    '<p>雨后夜晚，迎着月光走，地上发亮的是水还是路面？说说理由。</p>',
    [
      [
        '<p>发亮的是水。水面发生镜面反射，迎着月光时反射光进入眼睛；路面发生漫反射，显得较暗。</p>',
        '<p>是水，因为水会反光。</p>',
        '<p>是路面，因为路面比较白。</p>',
      ],
    ],
    { idea: '<p>想一想镜面反射和漫反射的区别。</p>', ideaVideo: '{origin}/files/lesson.mp4' },
  ),
  blanks(
    '汽化和液化',
    3,
    '<p>冬天戴眼镜的人走进温暖的室内，镜片会变模糊，这是水蒸气＿＿＿＿（填物态变化）形成的小水珠，这个过程要＿＿＿＿热。</p>',
    [
      ['液化', '汽化'],
      ['放', '吸'],
    ],
  ),
  single('光的折射', 4, '下列现象属于光的折射的是（　　）', [
    '水中倒影',
    '√筷子在水中“弯折”',
    '树荫下的圆形光斑',
    '从后视镜里看到车辆',
  ]),
  ...[2, 3, 4, 6].map((hours) =>
    blanks(
      '运动的快慢',
      3,
      `<p>一辆汽车 ${hours} h 行驶了 ${hours * 72} km，它的平均速度是 ＿＿＿＿ km/h，合 ＿＿＿＿ m/s。</p>`,
      [
        ['72', '36'],
        ['20', '259.2'],
      ],
    ),
  ),
  ...[170, 340, 510].map((distance) =>
    blanks(
      '声音的产生与传播',
      4,
      `<p>对着山崖喊话，${distance / 170} s 后听到回声。声速取 340 m/s，人到山崖的距离是 ＿＿＿＿ m。</p>`,
      [[String(distance), String(distance * 2)]],
    ),
  ),
]);

/**
 * From rest at 4 m/s², 3 s give a speed of 12 and a distance of 2 × 3 × 3 = 18, against the wrong
 * 6 and 36. In the force drill the answer is always 6, as the force is mass × 6. Masses 1, 6 and
 * 10 must be avoided, since they would make two options equal.
 */
const seniorPhysics = exercisesOf(4, 10, 4101, [
  single('速度与加速度', 4, '关于速度和加速度，下列说法正确的是（　　）', [
    '速度越大，加速度越大',
    '速度变化越大，加速度越大',
    '√速度变化越快，加速度越大',
    '加速度为零，速度一定为零',
  ]),
  comprehensive(
    '牛顿第二定律',
    7,
    `${figure('forces')}<p>如图，质量 m = 2 kg 的物体放在水平地面上，受到水平向右的拉力 F = 10 N，物体与地面间的动摩擦因数 μ = 0.2（g 取 10 m/s<sup>2</sup>）。</p>`,
    choose('物体受到的滑动摩擦力大小是（　　）', ['2 N', '√4 N', '10 N', '20 N'], { score: 4 }),
    answer(
      '求物体的加速度。',
      [
        [
          '<p>F − f = ma，10 − 4 = 2a，a = 3 m/s<sup>2</sup>，方向水平向右。</p>',
          '<p>a = F/m = 5 m/s<sup>2</sup></p>',
          '<p>a = 10 m/s<sup>2</sup></p>',
        ],
      ],
      { score: 6 },
    ),
  ),
  judgement('牛顿第三定律', 3, '作用力与反作用力大小相等、方向相反，所以可以相互抵消。', false, {
    analysis: '<p>它们作用在两个不同的物体上，不能抵消。</p>',
  }),
  multiple('弹力与摩擦力', 5, '<p>下列说法正确的有（　　）</p>', [
    '√静止的物体也可能受到滑动摩擦力',
    '摩擦力总是阻碍物体运动',
    '√弹力产生的条件是接触并发生弹性形变',
  ]),
  single('力的合成', 4, '两个共点力的大小分别为 3 N 和 5 N，它们的合力大小不可能是（　　）', [
    '2 N',
    '6 N',
    '8 N',
    '√9 N',
  ]),
  ...[2, 3, 4, 5].map((time) =>
    blanks(
      '匀变速直线运动',
      3,
      `<p>物体由静止开始以 4 m/s<sup>2</sup> 的加速度运动，${time} s 末的速度是 ＿＿＿＿ m/s，位移是 ＿＿＿＿ m。</p>`,
      [
        [String(4 * time), String(2 * time)],
        [String(2 * time * time), String(4 * time * time)],
      ],
    ),
  ),
  ...[2, 4, 5].map((mass) =>
    single('牛顿第二定律', 4, `质量为 ${mass} kg 的物体受到 ${mass * 6} N 的合力，加速度大小是（　　）`, [
      `${mass} m/s<sup>2</sup>`,
      '√6 m/s<sup>2</sup>',
      `${mass * 6} m/s<sup>2</sup>`,
      '10 m/s<sup>2</sup>',
    ]),
  ),
]);

export const scienceExercises = [...juniorPhysics, ...seniorPhysics];
