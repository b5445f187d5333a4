const answers = {
  text: [
    '好的，我知道了，谢谢您告诉我。',
    '孩子最近在课堂上很专注，您放心。',
    '我明天在学校再跟孩子聊一聊。',
    '收到，有情况我会及时跟您说。',
  ],
  picture: ['照片看到了，写得很认真！', '图片收到，我看一下再回复您。'],
  voice: ['语音听到了，谢谢您的反馈。', '听到了，今晚我会留意孩子的作业。'],
};

/** Returns a teacher's canned reply to a message, a different one for each turn. */
export const answerTo = (kind: keyof typeof answers, turn: number) => answers[kind][turn % answers[kind].length]!;
