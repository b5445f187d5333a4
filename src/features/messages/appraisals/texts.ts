/** Default texts that apps can override. */
export const appraisalTexts = {
  deleteSent: '删除后老师仍能看见评价',
  deleteReceived: '确定从你的列表中删除吗？',
  noTeacher: '请选择发送给哪位老师',
  noText: '请输入对子女的评语',
};
export type AppraisalTexts = Partial<typeof appraisalTexts>;
