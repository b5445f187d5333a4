import { under, type Dialect } from './dialect';

const ofPlan = ['type', 'user', 'schoolType', 'validity', 'cardTypeID', 'startTime', 'endTime'];

/** Orders, as most apps are told of them: without what was bought in detail. */
export const orders: Dialect = {
  'selvo/order/submit': { tells: [] },
  'selvo/order/buyRecord': { lacks: under('list', ofPlan) },
  'selvo/order/detail': { lacks: ofPlan },
};

/** What no app is told of an exercise in a lesson plan. */
export const ofPlannedExercise = under('items.resource.detail', [
  'id', 'type', ...under('item', ['exerciseItemID', 'idea', 'ideaweike', 'ideaweikeUrl', 'analysis', 'weike', 'score', 'question.id']),
]);
