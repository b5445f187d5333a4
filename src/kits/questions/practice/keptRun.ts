import { RequestFailure, sameId } from '@/core/requests';
import { currentAccount, deviceStore, lokiService } from '@/core/storage';
import { wait } from '@/core/wait';
import type { Draft, DraftStore } from '@/kits/questions/answering/useAnswers';
import type { Receipt, Run, RunEntry } from './run';

const drafts = deviceStore<Draft>('practiceAnswers');

/** Returns the draft store that holds an exercise's answer until the platform has it. */
export function draftOf(run: Run, { eid }: RunEntry): DraftStore & { key: string } {
  const key = `${run.key}/${eid}`;
  const own = drafts.of(currentAccount());
  return { key, read: () => own.get(key), write: (draft) => own.set(key, draft), remove: () => own.remove(key) };
}

/** Answers in flight, by draft key, including those of runs that the pupil has left. */
const onTheirWay = new Map<string, Promise<Receipt>>();

export function follow(key: string, sending: Promise<Receipt>) {
  onTheirWay.set(key, sending);
  return sending.finally(() => onTheirWay.delete(key));
}

const longestArrival = 10_000;

/** Waits until the answer in flight for `key` has arrived or failed; returns undefined if there is none. Rejects on timeout. */
export const arrival = (key: string) => {
  const sending = onTheirWay.get(key)?.catch(() => undefined);
  return sending && Promise.race([sending, wait(longestArrival).then(() => Promise.reject(new RequestFailure('transport')))]);
};

interface Place {
  run: string;
  index: number;
  /** Ids of the answers that the platform has accepted since the run started, by exercise id. */
  answered: (readonly [eid: RunEntry['eid'], aqid: RunEntry['aqid']])[];
}

/** Stores and restores the progress of the latest run, so that it resumes after the page was closed or reloaded. */
export function keptPlace({ key, entries }: Run) {
  const name = 'practicePlace';
  const kept = lokiService.getUserKey<Place>(name);
  const earlier = kept?.run === key ? kept : undefined;
  for (const entry of entries) entry.aqid ??= earlier?.answered.find(([eid]) => sameId(eid, entry.eid))?.[1];
  return {
    index: earlier?.index,
    keep: (index: number) => lokiService.setUserKey(name, { run: key, index, answered: entries.flatMap(({ eid, aqid }) => (aqid ? [[eid, aqid]] : [])) }),
  };
}
