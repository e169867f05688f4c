import { Palette } from '../../components/theme/palette';
import { motion } from '../../platform/screen/reducedMotion';
import { partOfRing, ring, SIZE, STEP_TIME } from './progressRing';

/** Browsers draw this themselves: a library for it would come before the install button. */
export function ProgressCircle({ value, color }: { value: number; color: string }) {
  const style = { transition: `stroke-dashoffset ${motion(STEP_TIME)}ms linear` };
  const state = { 'aria-valuemin': 0, 'aria-valuemax': 100, 'aria-valuenow': value };
  return (
    <svg width={SIZE} height={SIZE} role="progressbar" {...state}>
      <circle {...ring} stroke={Palette.LIGHTGRAY3} />
      <circle {...partOfRing(value)} stroke={color} style={style} />
    </svg>
  );
}
