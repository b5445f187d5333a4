/** The platforms' codes for kinds of resources. */
export const enum ResourceKind {
  audio = 2,
  exercise = 6,
  paper = 7,
  plan = 17,
  slides = 18,
  recording = 24,
  video = 25,
  lecture = 26,
  course = 27,
  guide = 30,
  pictures = 37,
  /** A lesson on an external video platform. */
  outsideLesson = 84,
  famousTeacher = 85,
  worksheet = 91,
  blackboard = 99,
}
