import { reactive } from 'vue';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import { escapeText, typedText } from '@/core/text/markup';
import { pupil, type Classroom } from '@/kits/pupil';
import { getPointLesson, getWrongQuestion, saveCauses, type PointLesson, type WrongQuestion } from './wrongQuestion';

export interface WrongEntry {
  state: 'loading' | 'there' | 'failed';
  record?: WrongQuestion;
  lesson?: PointLesson;
}

/** Loads and caches the wrong-book records of the questions that a screen shows. */
export function keepWrongQuestions(enter: () => Promise<Pick<Classroom, 'request'>>) {
  const entries = reactive(new Map<string, WrongEntry>());

  const find = async (wrongID: ID) => getWrongQuestion(await enter(), wrongID);

  /** Loads one record into the cache, and resolves with whether it exists. Rejects if the request fails. */
  async function ask(wrongID: ID, request = find(wrongID)) {
    const record = await request;
    if (record) entries.set(String(wrongID), { ...at(wrongID), state: 'there', record });
    return record !== undefined;
  }

  /**
   * Loads a record and its recommended video lesson. Never rejects: a failure sets the entry's
   * `state` instead. A cached record stays visible during the reload.
   */
  async function load(wrongID: ID, exerciseID: ID) {
    const key = String(wrongID);
    if (!entries.has(key)) entries.set(key, { state: 'loading' });
    const entry = entries.get(key)!;
    if (entry.state === 'failed') entry.state = 'loading';
    // The lesson is optional, so ignore a failure to load it.
    void enter()
      .then((classroom) => getPointLesson(classroom, exerciseID))
      .then(
        (lesson) => Object.assign(entry, { lesson }),
        () => {},
      );
    try {
      entry.record = await find(wrongID);
      entry.state = entry.record ? 'there' : 'failed';
    } catch {
      if (!entry.record) entry.state = 'failed';
    }
  }

  const at = (wrongID: ID) => entries.get(String(wrongID));

  /**
   * Opens the bottom sheet for entering the causes of the mistake, if the user may act as the
   * pupil. Reloads the record first, because another device may have changed it.
   */
  async function analyse(wrongID: ID) {
    if (!pupil.mayAct) return usePrompt().showTip('请让孩子完成错因分析!');
    try {
      await ask(wrongID, usePrompt().loading.toOpen(find(wrongID)));
    } catch (error) {
      return showFailure(error);
    }
    const record = at(wrongID)?.record;
    if (!record) return undefined;
    const { options, note } = record.analysis;
    return useOverlays().openSheet(() => import('./CauseSheet.vue'), {
      place: `causes-${pupil.uid}/${wrongID}`,
      causes: options,
      note: typedText(note),
      async save(causes: ID[], text: string) {
        const markup = escapeText(text);
        await saveCauses(await enter(), wrongID, causes, markup);
        // Change the present record, because it may have been loaded again meanwhile.
        const present = at(wrongID)!.record!;
        for (const cause of present.analysis.options) cause.checked = causes.includes(cause.id);
        present.analysis.note = markup;
        present.reviewed = true;
        usePrompt().showTip('提交成功');
      },
    });
  }

  return { at, ask, load, analyse };
}
