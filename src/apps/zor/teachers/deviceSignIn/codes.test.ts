import { expect, it } from 'vitest';
import { readSignInCode } from './codes';

it.each([
  ['1_2_x', false, 'PC端Tessavo系统登录确认', false],
  ['1_3_x', false, 'WEB端云Banvo登录确认', false],
  ['1_x', false, 'PC端智能阅卷登录确认', true],
  ['1_a_x', false, 'PC端智能阅卷登录确认', false],
  ['class_12', true, 'PC端智能阅卷登录确认', true],
  ['EXAM_5', true, 'PC端智能阅卷登录确认', true],
  ['7_exam_2_5', true, 'PC端智能阅卷登录确认', true],
])('reads %s as a sign-in code', (text, isInstrument, system, isForTeachers) => {
  expect(readSignInCode(text)).toEqual({ text, isInstrument, system, isForTeachers });
});

it.each(['2_1_x', 'https://example.com/1_1', '1', '_1_2', ''])('rejects "%s" as a sign-in code', (text) => {
  expect(readSignInCode(text)).toBeUndefined();
});
