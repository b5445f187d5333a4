/** A parsed sign-in QR code. The fields of its text are separated by "_". */
export interface SignInCode {
  text: string;
  /** True if the code comes from a device that scans answer sheets, false if from a computer's sign-in page. */
  isInstrument: boolean;
  /** Title of the confirmation screen. It names the system that the code signs in to. */
  system: string;
  /** True if the code signs in to a system that pupils may not use. */
  isForTeachers: boolean;
}

const systems: Record<number, string> = { 2: 'PC端Tessavo系统登录确认', 3: 'WEB端云Banvo登录确认' };
const marking = 'PC端智能阅卷登录确认';

/** Parses a scanned text. Returns undefined if it is not a sign-in code. */
export function readSignInCode(text: string): SignInCode | undefined {
  const isInstrument = /^class_|exam_/i.test(text);
  const [first, second, ...rest] = text.split('_');
  if (!isInstrument && (second === undefined || Number(first) !== 1)) return undefined;
  const system = rest.length ? Number.parseInt(second!, 10) : 1;
  return {
    text,
    isInstrument,
    system: (!isInstrument && systems[system]) || marking,
    isForTeachers: isInstrument || system === 1,
  };
}
