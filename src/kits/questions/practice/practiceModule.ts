/**
 * The academy's codes for its kinds of practice. The codes also appear in URLs,
 * and some are the `type` of a practice's history records.
 */
export const enum PracticeModule {
  /** Questions similar to one that the pupil got wrong. */
  similar = 98,
  /** The questions of a photographed paper. */
  photographed = 99,
  /** The assessment of a course unit. This code is also used to view the answers of any other practice in a unit. */
  unit = 100,
  /** Practice on a single knowledge point ("考点强化"). */
  examPoint = 101,
  /** Practice on the pupil's weak knowledge points in a svapp task. `taskTest` is the test at the end of that task. */
  taskPoints = 102,
  taskTest = 103,
  /** "考点查补": a practice that finds a weak knowledge point, trains it and tests it again. */
  checkAndFill = 104,
  /** A step of svapp's review course for an entrance exam. The other apps use `courseStep` for a step of their review course. */
  greatReview = 105,
  courseStep = 129,
  /** Practice on a weak knowledge point of a course section. `unitPoint` is the same for a course unit. */
  sectionPoint = 130,
  unitPoint = 137,
  /** The first test of a unit in the review course. The unit's later tests use `unitTest`. */
  unitAssessment = 131,
  unitTest = 132,
}
