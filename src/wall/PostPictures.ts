import { ErrorService } from '../app/ErrorService';
import { getCurrentEvent } from '../app/selectors';
import { store } from '../app/store';
import { getIsAuthenticated } from '../auth/authState';
import { pictureKeyOf } from '../profile/editedProfile';
import { removeFilesFromS3, uploadFileToS3, type UploadFile } from '../profile/pictureUpload';
import { socialFeedApi } from './socialFeedApi';
import type { SocialPost } from './wallRecords';

/** A picture from elsewhere is not ours to delete. */
const isStored = (key: string) => !!key && !/^https?:/.test(key);

/** Sees to it that in the end the store keeps none of an editor's pictures that no post uses. */
export class PostPictures {
  private uploaded: string[] = [];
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
    const onKey = (key: string) => this.uploaded.push(key);
    return (await uploadFileToS3({ file, onKey })).imageUrl;
  }

  async save(image: string | null, send: () => Promise<boolean>): Promise<boolean> {
    this.shown = undefined;
    const isSaved = await send();
    if (isSaved) this.shown = image;
    return isSaved;
  }

  async close(): Promise<void> {
    await this.work.catch(() => undefined);
    const keys = [...this.uploaded, pictureKeyOf(this.post?.image)].filter(isStored);
    // Only the owner may delete them.
    if (!keys.length || !getIsAuthenticated(store.getState())) return;
    try {
      const used = new Set((await this.findShown()).map(pictureKeyOf));
      const filekeys = keys.filter((key) => !used.has(key));
      if (filekeys.length) await removeFilesFromS3({ filekeys });
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'Delete pictures of the wall' });
    }
  }

  private async findShown(): Promise<(string | null | undefined)[]> {
    if (this.shown !== undefined) return [this.shown];
    const eventId = getCurrentEvent(store.getState()).id;
    const posts = this.post
      ? [await socialFeedApi.getPostByObjectId({ objectId: this.post.object, ownerId: eventId })]
      : await socialFeedApi.eventFeed({ eventId });
    return posts.map(({ image }) => image);
  }
}
