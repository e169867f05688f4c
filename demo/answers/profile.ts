/*
 * Changes a member's own profile and password and stores uploaded pictures. A picture takes two
 * steps: uploadFileToS3 reserves a key with a signature, then putFileToAmazonSignedUrl fills it
 * once if findUploadFault has no objection. Until then showPicture answers 404. Profile changes
 * are written straight onto the account object.
 */
import { done, json, problem, type Asked, type Handler } from '../answer.ts';
import { mix } from '../content/random.ts';
import { COUNTRIES } from '../society/countries.ts';
import type { StoredPicture } from '../state.ts';

type Link = { id?: number; type: string; url: string; updatedAt?: string };

/** Changed links replace those of the same id; new ones come behind them. */
function mergeLinks(known: Link[], changed: Link[]): Link[] {
  const kept = known.filter(({ id }) => !changed.some((link) => link.id === id));
  const updatedAt = new Date().toISOString();
  // New ids start above the highest known one. With known links 2 and 5, a changed link 2 and a
  // new one, first is 6: link 2 keeps its own id because it is spread after the given one, and the
  // new one gets 7. The order is then 5, 2, 7.
  const first = Math.max(0, ...known.map(({ id = 0 }) => id)) + 1;
  return [...kept, ...changed.map((link, index) => ({ id: first + index, ...link, updatedAt }))];
}

/**
 * In bytes; a picture of exactly this size is still taken.
 */
const LARGEST_PICTURE = 5_000_000;

/** The first bytes of each kind of picture. */
const BEGINNINGS: Record<string, string> = {
  'image/jpeg': 'ffd8ff',
  'image/png': '89504e47',
};

/** Why the store refuses an upload, as the real one would. */
function findUploadFault({ headers, query, bytes }: Asked, picture?: StoredPicture) {
  // Only a header with exactly this charset part gives a type. Any other leaves it without one,
  // and the last check then refuses the upload.
  const type = /^(image\/[a-z]+); charset=utf-8$/.exec(headers['content-type'] ?? '')?.[1] ?? '';
  // A key that already has content is refused like a wrong signature, so each reserved key can be
  // filled once.
  if (!picture || picture.content || query.signature !== picture.signature)
    return problem(403, 'The signature does not match');
  if (headers['x-access-token']) return problem(400, 'Only one way to sign in is allowed');
  if (!headers['content-length']) return problem(411, 'The length is missing');
  if (bytes.length === 0 || bytes.length > LARGEST_PICTURE) return problem(400, 'Wrong length');
  return BEGINNINGS[type] && bytes.toString('hex').startsWith(BEGINNINGS[type])
    ? undefined
    : problem(400, 'The content is not of the type that the header names');
}

/** Names are never used again. */
let uploads = 0;

/**
 * Must build the same key as uploadFileToS3, or the upload and the page would not find the
 * reserved picture.
 */
const keyOf = ({ path }: Asked) => `dev/${path.uploadType}/${path.fileName}`;

const pictureAnswers: Record<string, Handler> = {
  uploadFileToS3: ({ user, body, server }, { pictures }) => {
    const number = ++uploads;
    // Slashes and blanks become "_", so the name stays one part of the path: "my photo.png" turns
    // into "my_photo.png". Cutting from the front keeps the ending of a long name.
    const name = String(body.filename)
      .replace(/[^\w.-]/g, '_')
      .slice(-60);
    const key = `dev/${body.type}/${user!.id}-${number}-${name}`;
    const signature = mix(user!.id, number, Date.now()).toString(16);
    pictures[key] = { userId: user!.id, signature };
    const link = `${server}/${key}`;
    return json({ url: `${link}?signature=${signature}`, link, key });
  },
  putFileToAmazonSignedUrl: (asked, { pictures }) => {
    const picture = pictures[keyOf(asked)];
    const fault = findUploadFault(asked, picture);
    if (fault) return fault;
    // Keeps "image/png" from "image/png; charset=utf-8". showPicture sends it back as the type.
    picture.type = asked.headers['content-type']!.split(';')[0];
    picture.content = asked.bytes.toString('base64');
    return done;
  },
  showPicture: (asked, { pictures }) => {
    const { type, content } = pictures[keyOf(asked)] ?? {};
    if (!type || !content) return problem(404, 'No such picture');
    return { status: 200, content: { type, bytes: Buffer.from(content, 'base64') } };
  },
  removeFilesFromS3: ({ user, body }, { pictures }) => {
    const keys = body.filekeys as string[];
    // All keys are checked before the first is deleted, so one picture of another member leaves
    // everything in place. Unknown keys pass and change nothing.
    if (keys.some((key) => pictures[key] && pictures[key].userId !== user!.id)) {
      return problem(403, "Another member's picture");
    }
    for (const key of keys) delete pictures[key];
    return done;
  },
};

export const profileAnswers: Record<string, Handler> = {
  ...pictureAnswers,
  updateFullProfile: ({ user, body }) => {
    // These four lie on the account itself; whatever else info holds goes into more.
    const { firstName, lastName, jobTitle, companyName, ...info } = body.info;
    const given = { firstName, lastName, jobTitle, companyName };
    // Values that were not sent are left out, because Object.assign would otherwise overwrite the
    // old ones with undefined.
    const known = Object.entries(given).filter(([, value]) => value !== undefined);
    Object.assign(user!, Object.fromEntries(known));
    const Country = COUNTRIES.find(({ id }) => id === body.countryId) ?? null;
    // Later parts win: old extras, then info, then contact and links. Contact is replaced whole
    // while links are merged, and the country changes only if an id was sent; an unknown id sets
    // it to null.
    user!.more = {
      ...user!.more,
      ...info,
      Contact: body.contact,
      Links: mergeLinks((user!.more?.Links ?? []) as Link[], body.links),
      ...(body.countryId !== undefined && { Country }),
    };
    return done;
  },
  changePassword: ({ user, body }) => {
    if (user!.password !== body.oldPassword) return json('Forbidden', 403);
    user!.password = body.newPassword;
    return done;
  },
  getCountriesVersion: () => json({ version: 1 }),
  getCountries: () => json({ version: 1, countries: COUNTRIES }),
};
