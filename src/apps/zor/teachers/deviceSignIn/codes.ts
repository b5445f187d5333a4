/** What a scanned text asks for. Its fields are parted by "_". */
export interface SignInCode {
  text: string;
  /** It stands on an instrument that scans answer sheets, not on a computer's sign-in page. */
  isInstrument: boolean;
  /** What is going to be signed in. */
  system: string;
  /** Pupils have no account there. */
  isForTeachers: boolean;
}

const systems: Record<number, string> = { 2: 'PC端Tessavo系统登录确认', 3: 'WEB端云Banvo登录确认' };
const marking = 'PC端智能阅卷登录确认';

/** Absent where the text is no code of these. */
export function readSignInCode(text: string): SignInCode | undefined {
  const isInstrument = /^class_|exam_/i.test(text);
  const [first, second, ...rest] = text.split('_');
  if (!isInstrument && (second === undefined || Number(first) !== 1)) return undefined;
  const system = rest.length ? Number.parseInt(second!, 10) : 1;
  return { text, isInstrument, system: (!isInstrument && systems[system]) || marking, isForTeachers: isInstrument || system === 1 };
}
