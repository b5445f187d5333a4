/** The one who is looked at stands out; those beside are quiet. */
export const chartColors = {
  own: '#72c141',
  peers: '#c0c0c0',
  grid: '#eef1ec',
  text: '#5f6b5a',
};
