import type { RecordData } from '../../platform/data';
import { markup } from '../../platform/markup';
import { type ExerciseInfo, phases } from '../session/exercises';

const entities: Record<string, string> = { lt: '<', gt: '>', quot: '"', '#39': "'", apos: "'", amp: '&' };

/**
 * The phase of an exercise that comes from elsewhere: its name and its title. The server, watches and days that were
 * stored long ago have the title within markup, of which nothing gets any further.
 */
export function readPhase({ ex_phase, ex_phase_class }: RecordData<ExerciseInfo>) {
  const words = String(ex_phase ?? '').replace(/<[^>]*>/g, '');
  return {
    ex_phase: words.replace(/&(lt|gt|quot|#39|apos|amp);/g, (_, name: string) => entities[name]!),
    ex_phase_class: phases.find(phase => phase === ex_phase_class),
  };
}

/** The title of a phase as watches read it. */
export function phaseForWatch({ ex_phase, ex_phase_class }: ExerciseInfo): string {
  return markup`<span class='${ex_phase_class}_header'>${ex_phase}</span>`.text;
}
