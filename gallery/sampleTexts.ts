import { samplePicture } from './samplePicture';

const picture = 'https://pictures.example/harbour.png';

/** As an organiser writes it in an editor, with the marks that editors leave. */
export const welcome = `<h1>Welcome to Antwerp</h1>
<p>Dear colleagues, the harbour is ours for three days. <strong>Bring your badge</strong>: it opens
the doors of every hall, and <em>the ferry</em> to the dinner.</p>
<p>Read the <a href="https://example.org/travel">travel notes</a>, open the <a href="qz://Map">map</a>
or see <a href="qz://object?objectId=AbC">the opening lecture</a>.</p><p></p>
<p style="text-align: center;"><img src="${picture}" width="800" height="500" alt="The harbour"></p>
<h2>Getting there</h2>
<p style="line-height:3;color:#444">Trams 2 and 15 stop at the door. The walk from the station takes
ten minutes.<br></p>
<h3>By bicycle</h3>
<p>There are stands for 400 bicycles behind hall B.</p>
<blockquote>Ask for the blue cards at the desk: they are good for a coffee.</blockquote>
<p>CO<sub>2</sub> in the halls stays below 800 ppm, and each room has 45 m<sup>2</sup> of windows.</p>`;

export const programme = `<h2>What to bring</h2><ul><li>Your badge</li><li>Something to write with; the
halls have tables along the walls and sockets under every second seat</li><li>Clothes for
<ul><li>the harbour tour</li><li>the dinner</li></ul></li></ul>
<h2>How to vote</h2><ol><li>Open the session</li><li>Choose <b>Questions</b></li><li>Tap an answer</li></ol>`;

export const table = `<p>Rooms and their seats:</p>
<table><thead><tr><th>Room</th><th>Floor</th><th>Seats</th><th>Screens</th><th>Remarks</th></tr></thead><tbody>
<tr><td>Auditorium</td><td>0</td><td>1,200</td><td>2</td><td>Headphones for "silent" sessions</td></tr>
<tr><td>Harbour room</td><td>1</td><td>240</td><td>1</td><td><a href="qz://Map">On the map</a></td></tr>
<tr><td>Library</td><td>2</td><td>60</td><td>1</td><td>Quiet &lt; 40 dB</td></tr></tbody></table>
<p>Doors open fifteen minutes early.</p>`;

export const attacks = `<p>Harmless words</p>`;

export const photo = samplePicture('#26547c', '#ffd166').uri;
