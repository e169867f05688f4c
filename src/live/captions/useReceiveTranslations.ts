import { useEffect, useEffectEvent, useRef, useState } from 'react';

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
  const [isLoading, setIsLoading] = useState(true);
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
        asked.current = null;
        setMessages(NO_CAPTIONS);
      },
    },
    load: () => setJoins((count) => count + 1),
  });

  const loadBacklog = useEffectEvent(async (session: number) => {
    const question = (asked.current = {});
    const heldCount = messages.size;
    const backlog = await virtualApi.getVirtualEventCaptions(session);
    if (asked.current !== question) return;
    setMessages((captions) => withBacklog(captions, heldCount, backlog));
  });
  useEffect(() => {
    // A failed one is asked for again with the next join.
    const done = () => setIsLoading(false);
    if (joins && isOnAir && sessionId) loadBacklog(sessionId).then(done, done);
  }, [joins, isOnAir, sessionId]);

  return { messages, isLoading: isLoading && isOnAir };
}
