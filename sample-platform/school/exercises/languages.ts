/*
 * Holds the Chinese and English exercises for grades 6, 8 and 10 and joins them into one list.
 * Longer exercises are written out in full, while recitation, pronunciation and grammar drills are
 * expanded from small tables, with one exercise per entry. In options, a leading √ marks a right
 * choice. For blanks and open questions, each inner array holds sample answers with the right or
 * best one first. The point names matter beyond this list, because homework passes the same texts,
 * such as 名句默写 and 完形填空, as the section to practise.
 */
import { answer, blanks, choose, cloze, comprehensive, exercisesOf, multiple, question, single } from './exercise';

/**
 * The circled numbers ① and ② are gaps in the passage. The first question of 散文阅读 refers to ① by
 * that sign, so the text and the question must change together.
 */
const story =
  '<p>　　那年秋天，外婆的院子里落满了银杏叶。我蹲在树下，一片一片地<u>　①　</u>着，像是在捡拾被风吹散的阳光。</p>' +
  '<p>　　外婆坐在门槛上剥豆子，豆荚裂开的声音清脆又细小。“慢慢捡，”她说，“叶子又不会跑。”可是叶子会跑的。' +
  '一阵风过来，它们便打着旋儿，<u>　②　</u>到院墙的另一头去了。我追过去，回头时，外婆正望着我笑。</p>' +
  '<p>　　后来我读了许多写秋天的文章，却总觉得，没有一个秋天比那个院子里的更明亮。</p>';

/**
 * Turns each pair into a fill-in exercise: the key is printed and the value is the expected
 * answer. The second sample answer is the value without its last character, so 天涯若比邻 gives 天涯若比…….
 * Since the first lines are object keys, two couplets with the same first line cannot stand in one
 * call; the exercises come out in the order written.
 */
const lines = (point: string, pairs: Record<string, string>) =>
  Object.entries(pairs).map(([first, second]) =>
    blanks(point, 3, `<p>根据课文默写：${first}，＿＿＿＿。</p>`, [[second, `${second.slice(0, -1)}……`, '']]),
  );

/**
 * The first two numbers are the subject and the grade. Generated groups are spread, because the
 * list must stay flat. In the last group the wrong answer is the right one without its tones: NFD
 * splits a letter from its accent, and the pattern then deletes the four tone marks, so "jué
 * jiàng" becomes "jue jiang". The two dots of ü are not in the pattern and would stay. A word
 * whose pinyin has no tone mark would get identical right and wrong answers.
 */
const juniorChinese = exercisesOf(1, 8, 1001, [
  single('字音字形', 3, '下列加点字的注音完全正确的一项是（　　）', [
    '溃退（guì）',
    '√畸形（jī）',
    '锐不可当（dǎng）',
    '凛冽（lǐng）',
  ]),
  single(
    '词语运用',
    4,
    '下列句子中加点成语使用恰当的一项是（　　）',
    [
      '他说话总是自出心裁，让人摸不着头脑。',
      '√这座桥历经百年风雨，依旧巍然屹立。',
      '同学们正襟危坐地在操场上奔跑。',
      '这篇文章抄得惟妙惟肖。',
    ],
    { idea: '<p>先看词义，再看用在谁身上、褒贬是否合适。</p>' },
  ),
  comprehensive(
    '散文阅读',
    6,
    story,
    choose('文中①处填入哪个词最恰当？', ['扫', '√拾', '扔', '踩'], { score: 3 }),
    answer(
      '“叶子会跑的”表达了“我”怎样的心情？请结合上下文简要分析。',
      [
        [
          '<p>既写出落叶随风而动的样子，也写出孩子怕美好溜走的急切与天真。</p>',
          '<p>写出了“我”很着急，怕叶子被风吹走。</p>',
          '<p>因为那天风很大。</p>',
        ],
      ],
      { score: 5 },
    ),
    answer(
      '结尾一句有什么作用？',
      [
        [
          '<p>与开头的“阳光”呼应，点明对外婆的怀念。</p>',
          '<p>总结全文，写出秋天很美。</p>',
          '<p>说明作者读过很多文章。</p>',
        ],
      ],
      { score: 5, idea: '<p>从结构和情感两方面回答。</p>' },
    ),
  ),
  question(
    '新闻阅读',
    4,
    '<p>请用一句话概括下面的新闻内容（不超过 25 字）。</p><p>　　本报讯　昨日，我市首条无人驾驶公交线路开通试运行。线路全长 12 公里，设 16 个站点，试运行期间市民可免费乘坐。</p>',
    [
      [
        '<p>我市首条无人驾驶公交线路昨日开通试运行。</p>',
        '<p>无人驾驶公交线路全长 12 公里，可免费乘坐。</p>',
        '<p>公交车可以免费坐。</p>',
      ],
    ],
  ),
  question('文言文阅读', 6, '<p>翻译句子：“不以物喜，不以己悲。”</p>', [
    [
      '<p>不因外物的好坏和自己的得失而或喜或悲。</p>',
      '<p>不因为东西而高兴，不因为自己而悲伤。</p>',
      '<p>不喜欢东西，也不悲伤。</p>',
    ],
  ]),
  ...lines('古诗文默写', {
    海内存知己: '天涯若比邻',
    晴川历历汉阳树: '芳草萋萋鹦鹉洲',
    大漠孤烟直: '长河落日圆',
    几处早莺争暖树: '谁家新燕啄春泥',
    会当凌绝顶: '一览众山小',
    采菊东篱下: '悠然见南山',
    造化钟神秀: '阴阳割昏晓',
    感时花溅泪: '恨别鸟惊心',
    长风破浪会有时: '直挂云帆济沧海',
  }),
  ...[
    ['倔强', 'jué jiàng'],
    ['踌躇', 'chóu chú'],
    ['文绉绉', 'zhōu'],
    ['酷肖', 'xiào'],
    ['黝黑', 'yǒu'],
  ].map(([word, sound]) =>
    blanks('字音字形', 2, `<p>给词语注音：${word}（＿＿＿＿）</p>`, [
      [sound!, sound!.normalize('NFD').replace(/[\u0300\u0301\u0304\u030c]/g, '')],
    ]),
  ),
]);

/**
 * Grade 10 homework practises 名句默写 by name, so that point has to keep its spelling in both places.
 */
const seniorChinese = exercisesOf(1, 10, 1101, [
  single('小说阅读', 5, '小说中反复出现的“车站的灯”，最主要的作用是（　　）', [
    '交代时间',
    '√串联情节、寄托希望',
    '描写环境的破旧',
    '说明主人公怕黑',
  ]),
  question('诗歌鉴赏', 7, '<p>“明月松间照，清泉石上流。”这两句诗在写景上有什么特点？</p>', [
    [
      '<p>一静一动，一视一听，以动衬静，写出山间月夜的清幽。</p>',
      '<p>写了月亮和泉水，很美。</p>',
      '<p>用了比喻的手法。</p>',
    ],
  ]),
  ...lines('名句默写', {
    老骥伏枥: '志在千里',
    羁鸟恋旧林: '池鱼思故渊',
    无边落木萧萧下: '不尽长江滚滚来',
    青青子衿: '悠悠我心',
    山不厌高: '海不厌深',
    乱石穿空: '惊涛拍岸',
  }),
]);

const primaryChinese = exercisesOf(1, 6, 1201, [
  single('词语与句子', 2, '下列词语中没有错别字的一项是（　　）', ['一碧千理', '√翠色欲流', '热情扬溢', '恋恋不舎']),
  question('阅读方法', 4, '<p>用自己的话说一说：为什么草原上的人“久立四望”？</p>', [
    ['<p>因为草原辽阔美丽，让人舍不得离开。</p>', '<p>因为草原很大。</p>', '<p>在等人。</p>'],
  ]),
  ...lines('古诗词积累', {
    黑云翻墨未遮山: '白雨跳珠乱入船',
    移舟泊烟渚: '日暮客愁新',
    春风又绿江南岸: '明月何时照我还',
    明月别枝惊鹊: '清风半夜鸣蝉',
  }),
]);

/**
 * Makes one single-choice exercise per sentence. The sentence is the key, so it must be unique
 * within a call, and its options have to carry the √ themselves, since nothing here adds it.
 */
const words = (point: string, sentences: Record<string, string[]>) =>
  Object.entries(sentences).map(([sentence, options]) => single(point, 3, sentence, options));

/**
 * A cloze takes one option list per numbered gap, in the order of the gaps: three gaps in this
 * passage, so three lists, with skipped, already and gave as the answers. Adding a gap means
 * adding a list at the same position.
 */
const juniorEnglish = exercisesOf(3, 8, 3001, [
  cloze(
    '完形填空',
    4,
    '<p>Tom got up late this morning. He <u>　1　</u> his breakfast and ran to the bus stop, but the bus had <u>　2　</u> left. ' +
      'Luckily, his neighbour saw him and <u>　3　</u> him a ride to school.</p>',
    ['√skipped', 'cooked', 'bought', 'shared'],
    ['never', 'still', '√already', 'yet'],
    ['sold', '√gave', 'took', 'lost'],
  ),
  comprehensive(
    '阅读理解',
    5,
    '<p>Our school library is open from 8:00 a.m. to 6:00 p.m. on weekdays. Students can borrow three books at a time and keep them for two weeks. ' +
      'If you lose a book, please tell Ms Green at the front desk.</p>',
    choose('How many books can a student borrow at a time?', ['Two.', '√Three.', 'Six.', 'Eight.'], { score: 4 }),
    choose(
      'What should you do if you lose a book?',
      ['Buy a new one.', 'Write a letter.', '√Tell Ms Green.', 'Wait for two weeks.'],
      { score: 4 },
    ),
  ),
  question(
    '阅读理解',
    6,
    '<p>Write about your last weekend (about 60 words).</p>',
    [
      [
        '<p>Last weekend I visited my grandparents with my family. We made dumplings together and took a walk by the river. I felt tired but happy.</p>',
        '<p>Last weekend I visit my grandparents. We make dumplings. I am happy.</p>',
        '<p>I play games.</p>',
      ],
    ],
    { score: 10 },
  ),
  ...words('一般过去时', {
    'We ＿＿ a great film last night.': ['see', '√saw', 'seen', 'seeing'],
    '— Where ＿＿ you go on vacation? — I went to the beach.': ['√did', 'do', 'are', 'were'],
    'She ＿＿ her homework before dinner yesterday.': ['finishes', '√finished', 'finish', 'is finishing'],
  }),
  ...words('不定代词', {
    'There is ＿＿ wrong with my bike. It works well.': ['something', 'anything', '√nothing', 'everything'],
    'Did you buy ＿＿ special for your mother?': ['√anything', 'nothing', 'someone', 'everyone'],
  }),
  ...words('频度副词', {
    'He ＿＿ eats junk food because it is bad for his health.': ['always', 'usually', 'often', '√hardly ever'],
    '＿＿ do you exercise? — Twice a week.': ['How long', '√How often', 'How soon', 'How far'],
  }),
  ...words('形容词比较级', {
    'Tina is ＿＿ than her sister.': ['outgoing', '√more outgoing', 'most outgoing', 'the most outgoing'],
    'My bag is not as ＿＿ as yours.': ['√heavy', 'heavier', 'heaviest', 'the heaviest'],
  }),
]);

/**
 * This passage has two gaps and therefore two option lists. The points 完形填空 and 短语辨析 are also
 * named as sections by the grade 10 homework.
 */
const seniorEnglish = exercisesOf(3, 10, 3101, [
  cloze(
    '完形填空',
    6,
    '<p>Moving to a new school was a real <u>　1　</u> for Anna. She felt <u>　2　</u> at first, but the school theatre club soon became her second home.</p>',
    ['√challenge', 'choice', 'prize', 'secret'],
    ['proud', '√lonely', 'bored', 'calm'],
  ),
  ...words('短语辨析', {
    'He was so tired that he decided to ＿＿ the invitation.': ['√turn down', 'turn up', 'turn on', 'turn into'],
    'The meeting was ＿＿ because of the heavy rain.': ['put on', '√put off', 'put up', 'put away'],
    'She ＿＿ her mother in many ways.': ['takes off', 'takes up', '√takes after', 'takes in'],
  }),
  ...words('现在进行时', {
    'We ＿＿ for Yunnan tomorrow morning.': ['leave for', '√are leaving', 'left', 'have left'],
    'Look! The children ＿＿ kites in the park.': ['fly', 'flew', '√are flying', 'have flown'],
  }),
]);

const primaryEnglish = exercisesOf(3, 6, 3201, [
  single('日常用语', 2, '— How do you go to school? — ＿＿', ['At seven.', '√By bus.', 'It is big.', 'I am ten.']),
  multiple('日常用语', 3, '<p>Which of these are places?（多选）</p>', [
    '√museum',
    '√hospital',
    'teacher',
    '√bookstore',
  ]),
]);

/**
 * Order is kept from here on: the lookup by grade and subject filters the joined list without
 * sorting it.
 */
export const languageExercises = [
  ...juniorChinese,
  ...seniorChinese,
  ...primaryChinese,
  ...juniorEnglish,
  ...seniorEnglish,
  ...primaryEnglish,
];
