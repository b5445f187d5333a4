import { defineAsyncComponent, h, type FunctionalComponent } from 'vue';
import { useNavigation } from '@/core/navigation';
import type { PracticeOptions } from '@/features/academy/practice/options';
import { pupil } from '@/kits/pupil';
import { markupOf } from '@/kits/questions/answering/pieces';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import type { WritePieces } from '@/kits/questions/practice/writeAnswer';
import { Stage } from '../points/stages';
import { hasPractised } from '../review/chapter';
import { kinds, reviews } from './kinds';
import type { Judged } from './TeacherWords.vue';

const TeacherWords = defineAsyncComponent(() => import('./TeacherWords.vue'));

/** Converts a written answer into the server's format, which has separate fields for the text and the images. */
const writePieces: WritePieces = (pieces) => ({
  myAnswer: pieces
    .filter(({ type }) => type !== 'picture')
    .map(markupOf)
    .join('<br />'),
  img: { uri: pieces.flatMap(({ type, url }) => (type === 'picture' && url ? [url] : [])) },
});

/** Shows the teacher's feedback on written answers, and nothing on choice questions. Used in the treatment stage of a knowledge point. */
const wordsOnWriting: FunctionalComponent<Judged> = (judged) => (judged.item.isChoice ? null : h(TeacherWords, judged));

/** svapp's options for the practice feature. */
export const ownPractice: PracticeOptions = {
  kinds,
  reviews,
  favours: true,
  run(module) {
    if (module === String(PracticeModule.greatReview)) hasPractised.value = true;
    return {
      closedBy: 'answer',
      hidesClock: true,
      ways: ['write', 'draw', 'pickPhoto', 'shoot'],
      writePieces,
      ...(module === String(PracticeModule.photographed) && {
        closedBy: 'nothing',
        maySkip: true,
        end: { name: '返回试卷', open: () => useNavigation().back() },
        appraise: (appraisal) => pupil.request.post('totalReview/selfAppraise', { _host: 'RA_HOST', ...appraisal }),
      }),
    };
  },
  beside: (module, { type }) => {
    if (module !== String(PracticeModule.checkAndFill)) return undefined;
    return type === Stage.treatment ? wordsOnWriting : TeacherWords;
  },
};
