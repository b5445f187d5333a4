/** Subject names, by subject id. */

export const subjects = {
  1: '语文',
  2: '数学',
  3: '英语',
  4: '物理',
  5: '化学',
  6: '生物',
  7: '历史',
  8: '地理',
  9: '道德与法治',
  10: '科学',
} as const;

/**
 * Resolves to the number literals 1 to 10, so a subject added to `subjects` becomes valid here
 * too.
 */
export type SubjectID = keyof typeof subjects;

/** The subjects by school stage: 1 primary, 2 junior, 3 senior. */
export const subjectsOfSchool: Record<number, SubjectID[]> = {
  1: [1, 2, 3, 10],
  2: [1, 2, 3, 4, 5, 6, 7, 8, 9],
  3: [1, 2, 3, 4, 5, 6, 7, 8, 9],
};

interface Section {
  id: number;
  title: string;
}

export interface Chapter {
  id: number;
  title: string;
  sections: Section[];
}

export interface Textbook {
  id: number;
  subject: SubjectID;
  gradeID: number;
  title: string;
  chapters: Chapter[];
}

/**
 * Derives every id from the grade, the subject and the position in `chapters`. Grade 8, subject 2
 * gives book 802, its first chapter 80201 and that chapter's first section 802011. Inserting or
 * reordering entries renumbers those after them, and with them the teaching resources, whose ids
 * and tags build on these. An eleventh section would take the id of the next chapter's first
 * section.
 */
function textbook(gradeID: number, subject: SubjectID, title: string, chapters: Record<string, string[]>): Textbook {
  const id = gradeID * 100 + subject;
  return {
    id,
    subject,
    gradeID,
    title,
    chapters: Object.entries(chapters).map(([chapter, sections], index) => ({
      id: id * 100 + index + 1,
      title: chapter,
      sections: sections.map((section, position) => ({
        id: (id * 100 + index + 1) * 10 + position + 1,
        title: section,
      })),
    })),
  };
}

/**
 * Section titles double as keys: teaching resources match an exercise's `point` against them
 * exactly, so a renamed section loses its exercises unless their `point` changes too.
 */
export const textbooks: Textbook[] = [
  textbook(6, 1, '语文 六年级上册', {
    第一单元: ['草原', '丁香结'],
    第二单元: ['古诗词积累', '词语与句子'],
    第三单元: ['阅读方法', '习作'],
  }),
  textbook(6, 2, '数学 六年级上册', {
    '第一单元 分数乘法': ['分数乘法', '解决问题'],
    '第二单元 圆': ['圆的周长', '圆的面积'],
    '第三单元 百分数': ['百分数的意义', '百分数的应用'],
  }),
  textbook(8, 1, '语文 八年级上册', {
    '第一单元 新闻': ['新闻阅读', '字音字形'],
    '第二单元 回忆与纪念': ['散文阅读', '词语运用'],
    '第三单元 古诗文': ['古诗文默写', '文言文阅读'],
  }),
  textbook(8, 2, '数学 八年级上册', {
    '第十一章 三角形': ['三角形的边', '多边形的内角和'],
    '第十二章 全等三角形': ['全等三角形的判定', '勾股定理'],
    '第十三章 实数': ['无理数', '平面直角坐标系'],
    '第十四章 整式的乘法': ['幂的运算', '乘法公式'],
    '第十五章 一次函数': ['一次函数的图象', '一次函数的应用'],
  }),
  textbook(8, 3, '英语 八年级上册', {
    'Unit 1 Holidays': ['一般过去时', '不定代词'],
    'Unit 2 Habits': ['频度副词', '完形填空'],
    'Unit 3 My friends': ['形容词比较级', '阅读理解'],
  }),
  textbook(8, 4, '物理 八年级上册', {
    '第一章 机械运动': ['长度和时间的测量', '运动的快慢'],
    '第二章 声现象': ['声音的产生与传播', '声音的特性'],
    '第三章 物态变化': ['熔化和凝固', '汽化和液化'],
    '第四章 光现象': ['光的反射', '光的折射'],
  }),
  textbook(10, 1, '语文 高一上册', {
    '第一单元 青春': ['现代诗歌', '小说阅读'],
    '第二单元 古诗词': ['名句默写', '诗歌鉴赏'],
  }),
  textbook(10, 2, '数学 高一必修第一册', {
    '第一章 集合': ['集合的运算', '充分条件与必要条件'],
    '第二章 不等式': ['基本不等式', '一元二次不等式'],
    '第三章 函数': ['函数的定义域', '函数的单调性'],
  }),
  textbook(10, 3, '英语 高一必修第一册', {
    'Unit 1 Teenage life': ['短语辨析', '完形填空'],
    'Unit 2 Travelling': ['现在进行时', '阅读理解'],
  }),
  textbook(10, 4, '物理 高一必修第一册', {
    '第一章 运动的描述': ['速度与加速度', '匀变速直线运动'],
    '第二章 相互作用': ['弹力与摩擦力', '力的合成'],
    '第三章 牛顿运动定律': ['牛顿第二定律', '牛顿第三定律'],
  }),
];

/**
 * Gives undefined when the grade has no book for the subject, as for grade 6 and subject 3.
 */
export const textbookOf = (gradeID: number, subject: SubjectID) =>
  textbooks.find((book) => book.gradeID === gradeID && book.subject === subject);

/**
 * Accepts a missing book, so a result of `textbookOf` can be passed straight in; the list is then
 * empty.
 */
export const sectionsOf = (book?: Textbook) => book?.chapters.flatMap(({ sections }) => sections) ?? [];
