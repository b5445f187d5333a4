import { readQuestion } from './readQuestion';

const options = (...texts: string[]) =>
  texts.map((text, index) => ({ id: index + 1, text: text.replace('√', ''), right: text.startsWith('√') ? '1' : '0' }));

/** An answered paper for the component gallery, with several kinds of question in the classroom platform's format. */
export const sampleQuestions = [
  {
    id: 1,
    type: 1,
    exerNo: '1',
    aliasname: '单选题',
    text: '<p>已知二次函数 y = x<sup>2</sup> − 4x + 3，则它的图象的顶点坐标是（　　）</p>',
    item: [
      {
        exerciseItemID: 11,
        type: 1,
        aexid: 101,
        score: 3,
        myscore: 3,
        question: [{ id: 111, options: options('√(2, −1)', '(−2, −1)', '(2, 1)', '(−2, 1)'), myAnswer: [1] }],
        idea: '<p>把一般式配方成顶点式，顶点就能直接读出来。</p>',
        ideaweike: 3,
        ideaweikeUrl: '/files/lesson.mp4',
        ideaweikeDuration: 65,
      },
    ],
    weikeRecommend: [{ name: '配方法的三个步骤', url: '/files/lesson.mp4', duration: 125 }],
  },
  {
    id: 2,
    type: 6,
    exerNo: '2',
    aliasname: '多选题',
    text: '<p>下列各数中，是无理数的有（　　）</p>',
    item: [
      {
        exerciseItemID: 21,
        type: 6,
        aexid: 102,
        score: 4,
        myscore: 0,
        question: [{ id: 211, options: options('0', '√π', '√<i>√</i>2', '22/7'), myAnswer: [2, 4] }],
      },
    ],
  },
  {
    id: 3,
    type: 2,
    exerNo: '3',
    aliasname: '填空题',
    text: '<p>水的化学式是＿＿＿＿，其中氢元素与氧元素的质量比是＿＿＿＿。</p>',
    item: [
      {
        exerciseItemID: 31,
        type: 2,
        aexid: 103,
        score: 4,
        question: [
          { id: 311, text: 'H<sub>2</sub>O', myAnswer: 'H<sub>2</sub>O' },
          { id: 312, text: '1 : 8' },
        ],
        answerComment: '<div class="mark-comment">第二个空别忘了写，想一想相对原子质量。</div>',
      },
    ],
  },
  {
    id: 4,
    type: 4,
    hideExerNo: 1,
    aliasname: '阅读理解',
    text: '<p>　　那年秋天，外婆的院子里落满了银杏叶。我蹲在树下，一片一片地<u>　①　</u>着，像是在捡拾被风吹散的阳光。</p><p>　　外婆坐在门槛上剥豆子，豆荚裂开的声音清脆又细小。“慢慢捡，”她说，“叶子又不会跑。”可是叶子会跑的。</p>',
    item: [
      {
        exerciseItemID: 41,
        exerNo: '4',
        type: 1,
        score: 2,
        text: '文中①处填入哪个词最恰当？',
        question: [{ id: 411, options: options('扫', '√拾', '扔', '踩') }],
      },
      {
        exerciseItemID: 42,
        exerNo: '5',
        type: 3,
        aexid: 105,
        score: 6,
        text: '“叶子会跑的”表达了“我”怎样的心情？',
        question: [
          {
            id: 421,
            text: '<p>既写出落叶随风而动的样子，也写出孩子怕美好溜走的急切与天真。</p>',
            myAnswer:
              '怕叶子被风吹走，很着急。<br><img src="/files/answer-1.jpg"><br><audio duration=4200 src="/files/voice.mp3"></audio>',
            points: [
              { id: 1, score: 2, text: '落叶随风而动' },
              { id: 2, score: 2.5, text: '怕美好溜走的急切' },
              { id: 3, score: 1.5, text: '孩子的天真' },
            ],
          },
        ],
      },
    ],
  },
  {
    id: 5,
    type: 7,
    exerNo: '6',
    aliasname: '判断题',
    text: '<p>对角线互相垂直的四边形是菱形。</p>',
    item: [
      {
        exerciseItemID: 51,
        type: 7,
        aexid: 106,
        score: 2,
        myscore: 2,
        question: [{ id: 511, options: options('正确', '√错误'), myAnswer: [2] }],
      },
    ],
  },
].map(readQuestion);
