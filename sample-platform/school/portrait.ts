/*
 * Serves a drawn face for each known pupil or teacher. The route resolves the uid to a person,
 * then passes uid and sex to the drawing function, which builds the SVG text on request and stores
 * nothing.
 */
import express from 'express';
import { teachers } from './people';
import { pupilWith } from './pupils';
import { chance } from './time';

/**
 * Needs a non-empty list and a chance below 1: with five entries, 0.5 gives index 2.
 */
const pick = <T>(list: T[], ...seeds: number[]) => list[Math.floor(chance(...seeds) * list.length)]!;

/** Draws a face as SVG, always the same one for the same uid. */
function portrait(uid: number, sex: number) {
  // The second seed differs per feature, so that ground, hair, clothes and glasses are drawn
  // separately.
  const ground = pick(['#dbe9f6', '#fbe3d6', '#e2f0dc', '#f3e4f5', '#fdf0cc'], uid, 1);
  const hair = pick(['#2b2420', '#3d2f28', '#1f2430'], uid, 2);
  const clothes = pick(['#4c8bd0', '#e0795b', '#58a06b', '#8a6fc4', '#d6a23a'], uid, 3);
  const style = sex === 2 ? 'M26 52c-3-30 8-38 24-38s27 8 24 38l3 16H23z' : 'M29 44c-2-22 7-30 21-30s23 8 21 30z';
  const glasses =
    chance(uid, 4) < 0.3
      ? '<g fill="none" stroke="#444" stroke-width="1.5"><circle cx="42" cy="48" r="6"/><circle cx="58" cy="48" r="6"/><path d="M48 48h4"/></g>'
      : '';
  // Later shapes cover earlier ones: the back hair must precede the head, and the fringe must
  // follow it.
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="200" height="200"><path fill="${ground}" d="M0 0h100v100H0z"/>` +
    `<path fill="${hair}" d="${style}"/><path fill="${clothes}" d="M18 100c2-20 15-26 32-26s30 6 32 26z"/>` +
    '<path fill="#f0c7a6" d="M43 64h14v12a7 7 0 0 1-14 0z"/><ellipse cx="50" cy="49" rx="18" ry="21" fill="#f8d6b8"/>' +
    `<path fill="${hair}" d="M32 44c0-16 8-22 18-22s18 6 18 22c-6-2-12-6-15-11-5 6-13 10-21 11z"/>` +
    `<g fill="#333"><circle cx="42" cy="48" r="2"/><circle cx="58" cy="48" r="2"/></g>${glasses}` +
    '<path d="M44 59q6 5 12 0" fill="none" stroke="#b0604a" stroke-width="2" stroke-linecap="round"/></svg>'
  );
}

export const portraits = express.Router().get('/portraits/:uid.svg', ({ params }, response) => {
  // A non-numeric uid becomes NaN, matches nobody and ends in the 404.
  const uid = Number(params.uid);
  const person = pupilWith(uid) ?? teachers.find((one) => one.uid === uid);
  if (person) response.type('svg').send(portrait(uid, person.sex));
  else response.sendStatus(404);
});
