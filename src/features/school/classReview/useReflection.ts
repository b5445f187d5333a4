import { reactive } from 'vue';
import { useLeaveGuard } from '@/ui/frame/useLeaveGuard';

/** What somebody thinks of a lesson. It stays while other tabs are in sight, and is not left unsaved by mistake. */
export function useReflection(label: string, save: (note: string) => Promise<unknown>) {
  const reflection = reactive({ note: '', saved: '' });
  const leave = useLeaveGuard(() => reflection.note !== reflection.saved, { body: `${label}还没有保存，是否放弃？`, leave: '放弃', stay: '继续编辑' });

  function begin(note: string) {
    Object.assign(reflection, { note, saved: note });
  }

  async function send(note: string) {
    await save(note);
    reflection.saved = note;
  }

  return { reflection, label, begin, send, leave };
}
