/*
 * Gathers a session's captions from the live channel, which brings them one by one, and from a
 * backlog request, which fills in what was missed. `load` only raises `joins`; the effect that
 * watches it sends the request while the session is on air. `load` is also handed to
 * `useJoinedObject`, to `useRetry` after a failure, and to the caller.
 */
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useRetry } from '../../app/hooks/useRetry';
import { useJoinedObject } from '../useJoinedObject';
import { virtualApi } from '../virtualApi';
import type { VirtualEventSession } from '../virtualTypes';
import {
  NO_CAPTIONS,
  withBacklog,
  withCaption,
  type CaptionTranslationMessage,
} from './captionList';

type Followed = { virtualEventSession: VirtualEventSession | null; itemId: string };

/** What is said in a session while it is on air. */
export function useReceiveTranslations({ virtualEventSession, itemId }: Followed) {
  const { id: sessionId, status } = virtualEventSession ?? {};
  const isOnAir = status === 'broadcasting';
  const [messages, setMessages] = useState(NO_CAPTIONS);
  const [joins, setJoins] = useState(0);
  const [progress, setProgress] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const load = useCallback(() => {
    setProgress('loading');
    setJoins((count) => count + 1);
  }, []);
  /** The last question for the backlog; none once its answer would be out of date. */
  const asked = useRef<object>(null);

  useJoinedObject({
    join: 'joinTranslations',
    objectId: itemId,
    listeners: {
      updateTranslations: (message: CaptionTranslationMessage) => {
        if (!isOnAir || message.objectId !== itemId) return;
        setMessages((captions) => withCaption(captions, message));
      },
      clearTranslations: () => {
        // An answer still on its way would bring the cleared captions back; without a question it
        // is dropped.
        asked.current = null;
        setMessages(NO_CAPTIONS);
        setProgress('loaded');
      },
    },
    load,
  });

  const loadBacklog = useEffectEvent(async (session: number) => {
    // A new object equals no other, so after the wait it shows whether this is still the latest
    // question.
    const question = (asked.current = {});
    // Must be read before the wait. If 3 captions are held and 2 more arrive during the request,
    // the count stays 3 and those 2 are kept below the backlog.
    const heldCount = messages.size;
    const backlog = await virtualApi.getVirtualEventCaptions(session);
    if (asked.current !== question) return;
    setMessages((captions) => withBacklog(captions, heldCount, backlog));
  });
  useEffect(() => {
    if (!joins || !isOnAir || !sessionId) return;
    // Belongs to this run of the effect, so a request that has been replaced can no longer change
    // `progress`.
    let isNewest = true;
    const end = (outcome: typeof progress) => () => {
      if (isNewest) setProgress(outcome);
    };
    loadBacklog(sessionId).then(end('loaded'), end('failed'));
    return () => {
      isNewest = false;
    };
  }, [joins, isOnAir, sessionId]);
  useRetry(isOnAir && progress === 'failed', load);

  return { messages, progress: isOnAir ? progress : 'loaded', load };
}
