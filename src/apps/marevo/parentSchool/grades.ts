/** School grades, with the ids that the parent school's content partner uses. There is no id 10. */
export const grades = [
  '一年级',
  '二年级',
  '三年级',
  '四年级',
  '五年级',
  '六年级',
  '七年级',
  '八年级',
  '九年级',
  '',
  '高一年级',
  '高二年级',
  '高三年级',
]
  .map((name, index) => ({ id: index + 1, name }))
  .filter(({ name }) => name);
