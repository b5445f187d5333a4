import { onScopeDispose, reactive, ref, shallowReactive, watch } from 'vue';
import { sameId } from '@/core/requests';
import { type Question } from '@/kits/questions/question/question';
import { startAnswer, waitingPieces, type QuestionAnswer } from './answers';
import { formOf } from './formOf';
import { joinLines, withoutSentFile, type Join } from './pieces';

/** An answer that was given on this device and that the platform does not have yet. */
export interface KeptAnswer extends QuestionAnswer {
  /** In milliseconds; also tells whose it is, where the sheet is open twice. */
  changedAt: number;
  /** The forms that the platform may have: its own one, and what went there from here since. If it has another one, somebody answered elsewhere. */
  known: string[];
  /** What was asked, where the platform gives the questions one by one. */
  question?: Question;
}

/** What this device keeps of a sheet until the platform has it. */
export interface Draft {
  answers: KeptAnswer[];
  /** How long the paper has taken, in milliseconds. */
  used: number;
  /** It was being handed in when this was written: the platform may have it by now. */
  isHandingIn?: boolean;
}

/** Where the draft of one sheet is kept. */
export interface DraftStore {
  read: () => Promise<Draft | undefined>;
  /** Resolves with false where the device has no room for it. */
  write: (draft: Draft) => Promise<unknown>;
  remove: () => Promise<unknown>;
}

interface AnswersOptions {
  store?: DraftStore;
  /** What an earlier visit left. */
  draft?: Draft;
  used: () => number;
  /** How the platform takes what was written. */
  join?: Join;
  /** The platform gives the questions one by one: those that were answered are kept with their answers. */
  keepsQuestions?: boolean;
}

/**
 * The answers to a paper. They begin with what the questions carry and what an earlier
 * visit left. Every change is kept on the device at once, and stays there until the
 * platform has it. `compare` takes in what was answered elsewhere meanwhile.
 */
export function useAnswers(questions: Question[], { store, draft, used, join = joinLines, keepsQuestions = false }: AnswersOptions) {
  const answers = reactive(questions.map(startAnswer)) as QuestionAnswer[];
  const histories = questions.map((question) => ({
    /** How often it was changed here, and how many of these changes the platform has. */
    changes: 0, accepted: 0, changedAt: 0,
    /** Which of the kept answers is this sheet's. */
    keptAt: 0,
    known: question.unloaded ? [] : [formOf(startAnswer(question), join)],
  }));
  const isChanged = (index: number) => histories[index]!.changes > histories[index]!.accepted;
  const isSaved = () => !histories.some((_, index) => isChanged(index));
  const hasWaiting = (index: number) => waitingPieces([answers[index]!]).length > 0;
  /** All changes of this visit. */
  const changes = ref(0);

  /** Answered here, and otherwise elsewhere: by their place, the questions as the platform has them. */
  const rivals = shallowReactive(new Map<number, Question>());

  let writing: ReturnType<typeof setTimeout> | undefined;
  let stored: Promise<unknown> = Promise.resolve();
  /** Whether the answers outlast a closed app. */
  const isKept = ref(true);
  let isDiscarded = false;

  /** One after the other, so that an older state never replaces a newer one. */
  const inTurn = (work: () => Promise<unknown>) => {
    stored = stored.then(work).catch((error) => console.warn(error));
    return stored;
  };

  const keptAnswer = (index: number): KeptAnswer => {
    const { changedAt, known } = histories[index]!;
    histories[index]!.keptAt = changedAt;
    const { id, items } = answers[index]!;
    return {
      id, changedAt, known: [...known],
      items: items.map(({ chosen, parts }) => ({ chosen: [...chosen], parts: parts.map((pieces) => pieces.map(withoutSentFile)) })),
      ...(keepsQuestions && { question: questions[index] }),
    };
  };

  /** Writes what the platform lacks, and leaves what the same sheet in another window has written. */
  function keep({ isHandingIn = false } = {}) {
    clearTimeout(writing);
    writing = undefined;
    if (!store || isDiscarded) return stored;
    return inTurn(async () => {
      const earlier = await store.read();
      const own = answers.flatMap((_, index) => (isChanged(index) ? keptAnswer(index) : []));
      const others = earlier?.answers.filter(({ id, changedAt }) => {
        const index = answers.findIndex((answer) => sameId(answer.id, id));
        return index < 0 || (!isChanged(index) && histories[index]!.keptAt !== changedAt);
      }) ?? [];
      const all = [...others, ...own];
      if (!all.length && !isHandingIn) return earlier && store.remove();
      isKept.value = await store.write({ answers: all, used: used(), isHandingIn }) !== false;
    });
  }

  let isTaking = false;

  function put(index: number, answer: QuestionAnswer) {
    isTaking = true;
    answers[index] = answer;
    isTaking = false;
  }

  /** The platform's answer in place of the one here. */
  function take(index: number, question: Question) {
    const history = histories[index]!;
    questions[index] = question;
    put(index, startAnswer(question));
    history.accepted = history.changes;
    history.known = [formOf(answers[index]!, join)];
  }

  /** The platform has this question so by now. What was answered here stays, and may have a rival. */
  function compare(index: number, question: Question) {
    const history = histories[index]!;
    const form = formOf(startAnswer(question), join);
    const isSame = form === formOf(answers[index]!, join);
    if (!isChanged(index)) {
      if (!isSame || questions[index]!.unloaded) take(index, question);
    } else if (isSame) {
      history.known = [form];
      if (!hasWaiting(index)) history.accepted = history.changes;
    } else if (!history.known.length) {
      // Earlier versions of the app did not keep it.
      history.known = [form];
    } else if (!history.known.includes(form)) rivals.set(index, question);
  }

  /** The person has chosen between what was answered here and elsewhere. */
  function settle(choice: 'here' | 'elsewhere') {
    for (const [index, question] of rivals) {
      if (choice === 'elsewhere') take(index, question);
      else histories[index]!.known = [formOf(startAnswer(question), join)];
    }
    rivals.clear();
    return keep();
  }

  for (const { question: asked, id, items, changedAt, known = [] } of draft?.answers ?? []) {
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

  answers.forEach((_, index) => watch(() => answers[index], () => {
    if (isTaking) return;
    const history = histories[index]!;
    history.changes++;
    history.changedAt = Date.now();
    changes.value++;
    writing ??= setTimeout(() => void keep(), 100);
  }, { deep: true, flush: 'sync' }));

  /** The answers are on their way as they are now. Call the result once the platform has them. */
  function sending() {
    const sent = histories.map(({ changes: count }) => count);
    const forms = answers.map((answer, index) => (isChanged(index) ? formOf(answer, join) : undefined));
    forms.forEach((form, index) => form !== undefined && histories[index]!.known.push(form));
    return () => {
      histories.forEach((history, index) => {
        if (forms[index] !== undefined) history.known = [forms[index]];
        // A file that is not uploaded yet has no place but here.
        if (!hasWaiting(index)) history.accepted = Math.max(history.accepted, sent[index]!);
      });
      return keep();
    };
  }

  /** The paper is handed in: there is nothing to come back to. */
  function discard() {
    isDiscarded = true;
    clearTimeout(writing);
    writing = undefined;
    return store ? inTurn(() => store.remove()) : stored;
  }

  onScopeDispose(() => {
    if (writing) void keep();
  });

  return { answers, changes, isChanged, isSaved, isKept, rivals, compare, settle, sending, keep, discard };
}
