import type { Call, Routes } from '../types';

const choice = (...options: string[]) => [{
  options: options.map((text, index) => ({
    id: index + 1,
    text: text.replace('√', ''),
    right: text.startsWith('√') ? '1' : '0',
  })),
}];

const references = (...texts: string[]) => texts.map((text) => ({ text }));

const story = '<p>　　那年秋天，外婆的院子里落满了银杏叶。我蹲在树下，一片一片地<u>　①　</u>着，像是在捡拾被风吹散的阳光。</p>'
  + '<p>　　外婆坐在门槛上剥豆子，豆荚裂开的声音清脆又细小。“慢慢捡，”她说，“叶子又不会跑。”可是叶子会跑的。'
  + '一阵风过来，它们便打着旋儿，<u>　②　</u>到院墙的另一头去了。我追过去，回头时，外婆正望着我笑。</p>'
  + '<p>　　后来我读了许多写秋天的文章，却总觉得，没有一个秋天比那个院子里的更明亮。</p>';

const exercises = ({ origin }: Pick<Call, 'origin'>) => [
  {
    id: 9101, type: '1', text: '<p>已知二次函数 y = x<sup>2</sup> − 4x + 3，则它的图象的顶点坐标是（　　）</p>',
    item: [{
      type: '1', question: choice('√(2, −1)', '(−2, −1)', '(2, 1)', '(−2, 1)'),
      idea: '<p>把一般式配方成顶点式，顶点就能直接读出来。</p>', ideaweike: '301', ideaweikeUrl: `${origin}/files/lesson.mp4`,
      analysis: '<p>y = x<sup>2</sup> − 4x + 3 = (x − 2)<sup>2</sup> − 1，所以顶点坐标是 (2, −1)。</p>', weike: '0',
    }],
  },
  ...[
    ['一个多边形的内角和是 720°，这个多边形是（　　）', '四边形', '五边形', '√六边形', '七边形'],
    ['下列运算正确的是（　　）', '√a<sup>2</sup> · a<sup>3</sup> = a<sup>5</sup>', '(a<sup>2</sup>)<sup>3</sup> = a<sup>5</sup>', 'a<sup>6</sup> ÷ a<sup>2</sup> = a<sup>3</sup>', 'a + a = a<sup>2</sup>'],
    ['点 P(−3, 4) 到 x 轴的距离是（　　）', '3', '√4', '5', '−3'],
    ['一次函数 y = −2x + 1 的图象不经过（　　）', '第一象限', '第二象限', '√第三象限', '第四象限'],
    ['如果 |x − 2| = 0，那么 x 的值是（　　）', '0', '√2', '−2', '±2'],
  ].map(([text, ...options], index) => ({ id: 9110 + index, type: '1', text, item: [{ type: '1', question: choice(...options) }] })),
  {
    id: 9102, type: '6', text: '<p>下列各数中，是无理数的有（　　）</p>',
    item: [{ type: '6', question: choice('0', '√π', '√<i>√</i>2', '22/7') }],
  },
  {
    id: 9103, type: '7', text: '<p>对角线互相垂直的四边形是菱形。</p>',
    item: [{ type: '7', question: choice('正确', '√错误'), analysis: '<p>还需要对角线互相平分。</p>' }],
  },
  {
    id: 9104, type: '2', text: '<p>水的化学式是＿＿＿＿，其中氢元素与氧元素的质量比是＿＿＿＿。</p>',
    item: [{ type: '2', question: references('H<sub>2</sub>O', '1 : 8') }],
  },
  {
    id: 9105, type: '4', text: story,
    item: [
      { type: '1', text: '文中①处填入哪个词最恰当？', question: choice('扫', '√拾', '扔', '踩') },
      { type: '3', text: '“叶子会跑的”表达了“我”怎样的心情？请结合上下文简要分析。', question: references('<p>既写出落叶随风而动的样子，也写出孩子怕美好溜走的急切与天真。</p>') },
      { type: '3', text: '结尾一句有什么作用？', question: references('<p>与开头的“阳光”呼应，点明对外婆的怀念。</p>'), idea: '<p>从结构和情感两方面回答。</p>' },
    ],
  },
  {
    id: 9106, type: '8', text: '<p>Tom got up late this morning. He <u>　1　</u> his breakfast and ran to the bus stop, but the bus had <u>　2　</u> left.</p>',
    item: [
      { type: '8', text: '', question: choice('√skipped', 'cooked', 'bought', 'shared') },
      { type: '8', text: '', question: choice('never', 'still', '√already', 'yet') },
    ],
  },
  {
    id: 9107, type: '9', text: '<p>下列现象属于物理变化的有（两项）（　　）</p>',
    item: [{ type: '9', question: choice('√冰雪融化', '纸张燃烧', '√玻璃破碎', '铁钉生锈') }],
  },
];

/** Papers and exercises that teachers share. */
export const routes: Routes = {
  'dsapi/resource/examDetail': {
    for: 'classroom',
    answer: (call) => {
      if (Number(call.params.examID) !== 801) return {};
      return {
        data: {
          exam: { title: '八年级上学期期中综合练习', exercises: exercises(call).map(({ id, type }) => ({ id, type })) },
        },
      };
    },
  },

  'dsapi/resource/exerciseDetail': {
    for: 'classroom',
    answer: (call) => ({ data: exercises(call).find(({ id }) => id === Number(call.params.exerciseID)) }),
  },
};
