import { RequestFailure, sameId } from '@/core/requests';
import { currentAccount, deviceStore, lokiService } from '@/core/storage';
import { wait } from '@/core/wait';
import type { Draft, DraftStore } from '@/kits/questions/answering/useAnswers';
import type { Receipt, Run, RunEntry } from './run';

const drafts = deviceStore<Draft>('practiceAnswers');

/** Where an answer is kept until the platform has it. */
export function draftOf(run: Run, { eid }: RunEntry): DraftStore & { key: string } {
  const key = `${run.key}/${eid}`;
  const own = drafts.of(currentAccount());
  return { key, read: () => own.get(key), write: (draft) => own.set(key, draft), remove: () => own.remove(key) };
}

/** Answers that are being sent, also those whose run was left meanwhile. */
const onTheirWay = new Map<string, Promise<Receipt>>();

export function follow(key: string, sending: Promise<Receipt>) {
  onTheirWay.set(key, sending);
  return sending.finally(() => onTheirWay.delete(key));
}

const longestArrival = 10_000;

/** Resolves once it has arrived or failed; at once where nothing is on its way. Fails where that takes too long to wait for. */
export const arrival = (key: string) => {
  const sending = onTheirWay.get(key)?.catch(() => undefined);
  return sending && Promise.race([sending, wait(longestArrival).then(() => Promise.reject(new RequestFailure('transport')))]);
};

interface Place {
  run: string;
  index: number;
  /** What the platform has accepted since the run was handed out: the answers' ids by exercise. */
  answered: (readonly [eid: RunEntry['eid'], aqid: RunEntry['aqid']])[];
}

/** Where the latest run stands, so that a page that was closed underway goes on there. */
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
