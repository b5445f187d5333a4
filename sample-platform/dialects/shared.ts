import { under, type Dialect } from './dialect';

const ofPlan = ['type', 'user', 'schoolType', 'validity', 'cardTypeID', 'startTime', 'endTime'];

/** The order routes as most apps see them: without the details of the plan that was bought. */
export const orders: Dialect = {
  'selvo/order/submit': { tells: [] },
  'selvo/order/buyRecord': { lacks: under('list', ofPlan) },
  'selvo/order/detail': { lacks: ofPlan },
};

/** Fields of a lesson plan's exercise that no app receives. */
export const ofPlannedExercise = under('items.resource.detail', [
  'id',
  'type',
  ...under('item', [
    'exerciseItemID',
    'idea',
    'ideaweike',
    'ideaweikeUrl',
    'analysis',
    'weike',
    'score',
    'question.id',
  ]),
]);
