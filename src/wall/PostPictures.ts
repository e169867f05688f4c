import { ErrorService } from '../app/ErrorService';
import { getCurrentEvent } from '../app/selectors';
import { store } from '../app/store';
import { getIsAuthenticated } from '../auth/authState';
import { pictureKeyOf } from '../profile/editedProfile';
import {
  removeFilesFromS3,
  uploadFileToS3,
  type UploadFile,
} from '../profile/pictures/pictureUpload';
import { isAt } from '../profile/pictures/unusedPictures';
import { picturesHeld, picturesReleased, picturesSettled } from '../profile/profileState';
import { socialFeedApi } from './socialFeedApi';
import type { SocialPost } from './wallRecords';

/** A picture from elsewhere is not ours to delete. */
const isStored = (key: string) => !!key && !/^https?:/.test(key);

/** The device no longer sees to them. */
function settle(keys: string[]): void {
  store.dispatch(picturesReleased(keys));
  store.dispatch(picturesSettled(keys));
}

/**
 * Sees to it that in the end the store keeps none of an editor's pictures that no post uses. Those
 * that no post was sent with are remembered as the profile's are: the app may end at any moment.
 */
export class PostPictures {
  private readonly eventId = getCurrentEvent(store.getState()).id;
  /** Uploaded here, or replaced. */
  private held: string[] = [];
  /** The post's picture as the server has it; undefined when its answer to a change was lost. */
  private shown?: string | null;
  private work: Promise<unknown> = Promise.resolve();

  constructor(private readonly post?: SocialPost) {
    this.shown = post?.image ?? null;
  }

  /** Work that goes on when the editor has closed still counts. */
  async waitFor(work: Promise<unknown>): Promise<void> {
    this.work = work;
    await work;
  }

  /** Answers the address. */
  async upload(file: UploadFile): Promise<string> {
    return (await uploadFileToS3({ file, onKey: (key) => this.hold(key) })).imageUrl;
  }

  async save(image: string | null, send: () => Promise<boolean>): Promise<boolean> {
    settle(this.held.filter((key) => isAt(key, image)));
    this.shown = undefined;
    const isSaved = await send();
    if (!isSaved) return false;
    this.shown = image;
    // From now on nothing uses the picture that this one has replaced.
    const replaced = pictureKeyOf(this.post?.image);
    if (isStored(replaced) && !isAt(replaced, image)) this.hold(replaced);
    return true;
  }

  private hold(key: string): void {
    this.held.push(key);
    store.dispatch(picturesHeld([key]));
  }

  async close(): Promise<void> {
    await this.work.catch(() => undefined);
    const keys = [...new Set([...this.held, pictureKeyOf(this.post?.image)])].filter(isStored);
    // Only the owner may delete them.
    if (!keys.length || !getIsAuthenticated(store.getState())) return;
    try {
      const shown = await this.findShown();
      const filekeys = keys.filter((key) => !shown.some((image) => isAt(key, image)));
      if (filekeys.length) await removeFilesFromS3({ filekeys });
      settle(this.held);
    } catch (error) {
      store.dispatch(picturesReleased(this.held));
      ErrorService.handleApiError({ error, context: 'Delete pictures of the wall' });
    }
  }

  private async findShown(): Promise<(string | null | undefined)[]> {
    if (this.shown !== undefined) return [this.shown];
    const { eventId, post } = this;
    const posts = post
      ? [await socialFeedApi.getPostByObjectId({ objectId: post.object, ownerId: eventId })]
      : await socialFeedApi.eventFeed({ eventId });
    return posts.map(({ image }) => image);
  }
}
