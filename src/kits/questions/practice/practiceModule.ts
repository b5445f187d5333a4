/** The academy's codes for its kinds of practice. They also appear in URLs, and some identify the records of these practices. */
export const enum PracticeModule {
  /** Questions similar to one that the pupil got wrong. */
  similar = 98,
  /** The questions of a photographed paper. */
  photographed = 99,
  /** A unit's assessment. Also the code for reading the answers to any of a unit's practices. */
  unit = 100,
  /** A single exam point. */
  examPoint = 101,
  /** The weak points of a task, and the test at its end. */
  taskPoints = 102,
  taskTest = 103,
  /** 考点查补: finding, treating and checking a weak point. */
  checkAndFill = 104,
  /** A step of the review for a major exam; `courseStep` is a step of the review course in other apps. */
  greatReview = 105,
  courseStep = 129,
  /** A weak point of a section; `unitPoint` is one of a unit. */
  sectionPoint = 130,
  unitPoint = 137,
  /** The first test of a unit in the review course; `unitTest` is any other. */
  unitAssessment = 131,
  unitTest = 132,
}
