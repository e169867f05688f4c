import type { Context } from './context.ts';
import { pictureId } from './pictureList.ts';

/** What some abstracts have beside their text: a table, formulas and a picture. */
export const figuresOf = (context: Context) => `<h3>Sites</h3>
<table><thead><tr><th>Site</th><th>Slope</th><th>Gain, mm a<sup>−1</sup></th><th>Salinity</th></tr></thead>
<tbody><tr><td>Marrow Creek</td><td>0.8 %</td><td>+4.2 ± 0.6</td><td>31</td></tr>
<tr><td>Thornquay, outer wall</td><td>1.9 %</td><td>−2.7 ± 0.9</td><td>28</td></tr>
<tr><td>Isenfirth</td><td>0.3 %</td><td>+6.0 ± 1.1</td><td>17</td></tr></tbody></table>
<h3>Model</h3>
<p>The surface follows <i>dz</i>/<i>dt</i> = <i>w</i><sub>s</sub> · <i>C</i><sub>0</sub> · e<sup>−<i>kz</i></sup> − <i>E</i>, with <i>k</i> ≈ 2.3 m<sup>−1</sup>. Below <i>z</i><sub>crit</sub> = √(2<i>E</i>/<i>k</i>) it drowns.</p>
<p><img src="image://id/${pictureId(context, 'photo-marsh')}" alt="The creek at low water"></p>`;
