// Android asks for two more icons. Customers may give their own; else they come from the pictures
// that every build has.
import Jimp from 'jimp-compact';

/** `share`: how much of the square's side the picture takes. */
const centred = async (picture, size, share) => {
  const inner = Math.round(size * share);
  const canvas = await Jimp.create(size, size, 0);
  return canvas.composite(picture.contain(inner, inner), (size - inner) / 2, (size - inner) / 2);
};

/** Launchers cut their own shape out of the middle two thirds. */
export async function makeAdaptiveIcon(icon, target) {
  const canvas = await centred(await Jimp.read(icon), 432, 2 / 3);
  await canvas.writeAsync(target);
}

/** As strong as the colour differs from that of the picture's corner; a soft shade is background. */
function contrasts({ data }) {
  const corner = data.subarray(0, 3);
  return (place) => {
    const steps = corner.map((value, index) => Math.abs(value - data[place + index]));
    return Math.min(1, Math.max(0, Math.max(...steps) - 32) / 64);
  };
}

/** The system draws only its shape. */
export async function makeNotificationIcon(logo, target) {
  const picture = await Jimp.read(logo);
  const { data } = picture.bitmap;
  const isOpaque = data[3] === 255;
  const strength = isOpaque ? contrasts({ data: Uint8Array.from(data) }) : () => 1;
  for (let place = 0; place < data.length; place += 4) {
    data[place + 3] *= strength(place);
    data.fill(255, place, place + 3);
  }
  const canvas = await centred(picture, 96, 22 / 24);
  await canvas.writeAsync(target);
}
