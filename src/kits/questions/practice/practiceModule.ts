/** The academy's numbers for its kinds of practice. They travel in addresses, too, and some name the records of such practices. */
export const enum PracticeModule {
  /** Questions like one that was got wrong. */
  similar = 98,
  /** The questions of a photographed paper. */
  photographed = 99,
  /** Assessing a unit; under this number the answers to any of a unit's practices are read. */
  unit = 100,
  /** A single exam point. */
  examPoint = 101,
  /** The weak points of a task, and the test at its end. */
  taskPoints = 102,
  taskTest = 103,
  /** 考点查补: finding, treating and checking a weak point. */
  checkAndFill = 104,
  /** A step of the review for a great exam, of the review course in other apps. */
  greatReview = 105,
  courseStep = 129,
  /** A weak point of a section, of a unit. */
  sectionPoint = 130,
  unitPoint = 137,
  /** The review course's first test of a unit, and the others. */
  unitAssessment = 131,
  unitTest = 132,
}
