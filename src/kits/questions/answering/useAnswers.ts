import { onScopeDispose, reactive, ref, shallowReactive, watch } from 'vue';
import { createQueue } from '@/core/queue';
import { sameId } from '@/core/requests';
import { type Question } from '@/kits/questions/question/question';
import { startAnswer, piecesToUpload, type QuestionAnswer } from './answers';
import { formOf } from './formOf';
import { joinLines, withoutSentFile, type Join } from './pieces';

/** An answer that was given on this device and that the platform does not have yet. */
export interface KeptAnswer extends QuestionAnswer {
  /**
   * Timestamp of the last change, in milliseconds. If the answer sheet is open in two
   * browser tabs, each tab recognises its own entries by this value.
   */
  changedAt: number;
  /**
   * The versions of this answer (see `formOf`) that this device knows of: the last version read from the platform, and all
   * versions sent since. If the platform returns any other version, the question was answered on another device.
   */
  known: string[];
  /** The question itself, stored only if the platform serves questions one by one. */
  question?: Question;
}

/** A sheet's unsent answers, stored on this device until the platform has them. */
export interface Draft {
  answers: KeptAnswer[];
  /** Time spent on the paper, in milliseconds. */
  used: number;
  /** True if a hand-in was in flight when the draft was written, so the platform may have the paper by now. */
  isHandingIn?: boolean;
}

/** Storage for the draft of one sheet. */
export interface DraftStore {
  read: () => Promise<Draft | undefined>;
  /** Stores the draft. Resolves with false if the device's storage is full. */
  write: (draft: Draft) => Promise<unknown>;
  remove: () => Promise<unknown>;
}

interface AnswersOptions {
  store?: DraftStore;
  /** The draft left by an earlier visit. */
  draft?: Draft;
  used: () => number;
  /** Joins written pieces into the HTML that the platform expects. */
  join?: Join;
  /** If true, the draft also stores each answered question. Needed for platforms that serve questions one by one. */
  keepsQuestions?: boolean;
}

/**
 * Holds the answers to a paper, initialised from the questions and from an earlier visit's draft. Every change is written to the
 * draft at once and stays there until the platform has it. `compare` merges answers given on another device.
 */
export function useAnswers(
  questions: Question[],
  { store, draft, used, join = joinLines, keepsQuestions = false }: AnswersOptions,
) {
  const answers = reactive(questions.map(startAnswer)) as QuestionAnswer[];
  const histories = questions.map((question) => ({
    /** `changes` is the number of edits made on this device. `accepted` is how many of these edits the platform has received. */
    changes: 0,
    accepted: 0,
    changedAt: 0,
    /**
     * The `changedAt` of the draft entry that this answer sheet last wrote or restored.
     * An entry with another value comes from another browser tab.
     */
    keptAt: 0,
    known: question.unloaded ? [] : [formOf(startAnswer(question), join)],
  }));
  const isChanged = (index: number) => histories[index]!.changes > histories[index]!.accepted;
  const isSaved = () => !histories.some((_, index) => isChanged(index));
  const hasWaiting = (index: number) => piecesToUpload([answers[index]!]).length > 0;
  /** Total number of edits in this visit. */
  const changes = ref(0);

  /**
   * Conflicts: questions that were answered differently on another device. Maps a
   * question's index to the platform's version of the question.
   */
  const rivals = shallowReactive(new Map<number, Question>());

  let writing: ReturnType<typeof setTimeout> | undefined;
  const storing = createQueue();
  /** False if the draft could not be written, so closing the app would lose the answers. */
  const isKept = ref(true);
  let isDiscarded = false;

  /** Runs storage operations in sequence, so that an older state never overwrites a newer one. */
  const inTurn = (work: () => Promise<unknown>) => storing.add(work).catch((error) => console.warn(error));

  const keptAnswer = (index: number): KeptAnswer => {
    const { changedAt, known } = histories[index]!;
    histories[index]!.keptAt = changedAt;
    const { id, items } = answers[index]!;
    return {
      id,
      changedAt,
      known: [...known],
      items: items.map(({ chosen, parts }) => ({
        chosen: [...chosen],
        parts: parts.map((pieces) => pieces.map(withoutSentFile)),
      })),
      ...(keepsQuestions && { question: questions[index] }),
    };
  };

  /** Writes the unsent answers to the draft. Preserves answers that another browser tab has written to the same draft. */
  function keep({ isHandingIn = false } = {}) {
    clearTimeout(writing);
    writing = undefined;
    if (!store || isDiscarded) return storing.settled();
    return inTurn(async () => {
      const earlier = await store.read();
      const own = answers.flatMap((_, index) => (isChanged(index) ? keptAnswer(index) : []));
      const others =
        earlier?.answers.filter(({ id, changedAt }) => {
          const index = answers.findIndex((answer) => sameId(answer.id, id));
          return index < 0 || (!isChanged(index) && histories[index]!.keptAt !== changedAt);
        }) ?? [];
      const all = [...others, ...own];
      if (!all.length && !isHandingIn) return earlier && store.remove();
      isKept.value = (await store.write({ answers: all, used: used(), isHandingIn })) !== false;
    });
  }

  let isTaking = false;

  function put(index: number, answer: QuestionAnswer) {
    isTaking = true;
    answers[index] = answer;
    isTaking = false;
  }

  /** Replaces the local answer with the platform's. */
  function take(index: number, question: Question) {
    const history = histories[index]!;
    questions[index] = question;
    put(index, startAnswer(question));
    history.accepted = history.changes;
    history.known = [formOf(answers[index]!, join)];
  }

  /**
   * Merges in the platform's current answer to a question. An unsent local answer is never
   * overwritten; if the two conflict, the question is added to `rivals`.
   */
  function compare(index: number, question: Question) {
    const history = histories[index]!;
    const form = formOf(startAnswer(question), join);
    const isSame = form === formOf(answers[index]!, join);
    if (!isChanged(index)) {
      if (!isSame || questions[index]!.unloaded) take(index, question);
    } else if (isSame) {
      history.known = [form];
      if (!hasWaiting(index)) history.accepted = history.changes;
    } else if (!history.known.includes(form)) rivals.set(index, question);
  }

  /** Resolves all conflicts by keeping either this device's answers (`'here'`) or the other device's (`'elsewhere'`). */
  function settle(choice: 'here' | 'elsewhere') {
    for (const [index, question] of rivals) {
      if (choice === 'elsewhere') take(index, question);
      else histories[index]!.known = [formOf(startAnswer(question), join)];
    }
    rivals.clear();
    return keep();
  }

  for (const { question: asked, id, items, changedAt, known } of draft?.answers ?? []) {
    const index = questions.findIndex((question) => sameId(question.id, id));
    const question = questions[index];
    if (!question) continue;
    if (question.unloaded && asked) questions[index] = asked;
    if (questions[index]!.items.length !== items.length) continue;
    put(index, { id, items });
    Object.assign(histories[index]!, { changes: 1, changedAt, keptAt: changedAt, known });
    changes.value++;
    if (!question.unloaded) compare(index, question);
  }

  answers.forEach((_, index) =>
    watch(
      () => answers[index],
      () => {
        if (isTaking) return;
        const history = histories[index]!;
        history.changes++;
        history.changedAt = Date.now();
        changes.value++;
        writing ??= setTimeout(() => void keep(), 100);
      },
      { deep: true, flush: 'sync' },
    ),
  );

  /** Marks the current answers as being sent. Call the returned function once the platform has accepted them. */
  function sending() {
    const sent = histories.map(({ changes: count }) => count);
    const forms = answers.map((answer, index) => (isChanged(index) ? formOf(answer, join) : undefined));
    // If a file of the answer isn't uploaded yet, the answer still counts as unsent once the others are accepted, because the
    // draft has the file's only copy. Check this now: the upload may end before the reply arrives.
    const lacksFile = answers.map((_, index) => hasWaiting(index));
    forms.forEach((form, index) => form !== undefined && histories[index]!.known.push(form));
    return () => {
      histories.forEach((history, index) => {
        if (forms[index] !== undefined) history.known = [forms[index]];
        if (!lacksFile[index]) history.accepted = Math.max(history.accepted, sent[index]!);
      });
      return keep();
    };
  }

  /** Deletes the draft for good, once the paper is handed in. */
  function discard() {
    isDiscarded = true;
    clearTimeout(writing);
    writing = undefined;
    return store && inTurn(() => store.remove());
  }

  onScopeDispose(() => {
    if (writing) void keep();
  });

  return { answers, changes, isChanged, isSaved, isKept, rivals, compare, settle, sending, keep, discard };
}
