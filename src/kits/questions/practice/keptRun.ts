import { RequestFailure, sameId, type ID } from '@/core/requests';
import { currentAccountID, deviceStore, lokiService, serviceManager } from '@/core/storage';
import { withTimeout } from '@/core/wait';
import type { Draft, DraftStore } from '@/kits/questions/answering/useAnswers';
import type { Run, RunEntry } from './run';

const drafts = deviceStore<Draft>('practiceAnswers');

/** Returns the draft store that holds an exercise's answer until the platform has it. */
export function draftOf(run: Run, { eid }: RunEntry): DraftStore & { key: string } {
  const key = `${run.key}/${eid}`;
  const own = drafts.of(currentAccountID());
  return { key, read: () => own.get(key), write: (draft) => own.set(key, draft), remove: () => own.remove(key) };
}

/** The answers given since the sign-in, by draft key. Each resolves with its id, or with undefined if the platform doesn't accept it. */
const given = new Map<string, Promise<ID | undefined>>();
// If the session is lost, the requests in flight never settle, so don't wait for them after the next sign-in.
serviceManager.addService({ clearCache: () => given.clear() });

/**
 * Remembers an answer that is being sent. A pupil who leaves the practice run and returns at once may get the exercise as
 * it was before, and must not answer it again.
 */
export function follow<T>(run: Run, entry: RunEntry, sending: Promise<T>) {
  const id = sending.then(
    () => entry.aqid,
    () => undefined,
  );
  given.set(draftOf(run, entry).key, id);
  return sending;
}

const longestArrival = 10_000;

/** Waits for the answer that an earlier visit gave, if any. Resolves like `given`, but rejects after 10 s. */
export const arrival = (key: string) =>
  withTimeout(longestArrival, given.get(key) ?? Promise.resolve(undefined)).catch(() => {
    throw new RequestFailure('transport');
  });

interface Place {
  run: string;
  index: number;
  /** Pairs of exercise id and answer id, for the answers that the platform has accepted. */
  answered: (readonly [eid: RunEntry['eid'], aqid: RunEntry['aqid']])[];
}

/**
 * Restores the stored progress of a practice run, so that it resumes after the app was closed or
 * reloaded. Only the latest run is stored.
 */
export function keptPlace({ key, entries }: Run) {
  const name = 'practicePlace';
  /** Adds the stored answer ids to the entries, and returns the stored index. */
  function read() {
    const kept = lokiService.getUserKey<Place>(name);
    const earlier = kept?.run === key ? kept : undefined;
    for (const entry of entries) entry.aqid ??= earlier?.answered.find(([eid]) => sameId(eid, entry.eid))?.[1];
    return earlier?.index;
  }
  return {
    index: read(),
    /**
     * Stores the progress. Omit the index if the pupil has left: only the answers are then stored, and only if no other run
     * has been opened since.
     */
    keep(index?: number) {
      const place = read();
      if (index === undefined && place === undefined) return;
      const answered = entries.flatMap(({ eid, aqid }) => (aqid ? [[eid, aqid]] : []));
      lokiService.setUserKey(name, { run: key, index: index ?? place, answered });
    },
  };
}
