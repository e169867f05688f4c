import { createAction, createReducer } from '@reduxjs/toolkit';

import { ownMember } from '../../app/ownMember';
import type { InstallationStep } from './installationSteps';

/** An installation or update that has not ended yet. */
export type Installation = {
  /** 0 until it knows what to load. */
  step: InstallationStep | 0;
  /** Percent of the whole run. */
  progress: number;
  /** Bytes of the change file; 0 when its server doesn't tell. */
  size: number;
  isUpdate: boolean;
  /** The key of a text, until the member tries again or gives up. */
  error: string | null;
  /** The member waits for it: the event opens as soon as it is ready. */
  isAwaited: boolean;
};

/** By event id. */
export type InstallationsState = Readonly<Record<string, Installation>>;

export type WithInstallations = { installations: InstallationsState };

type OfEvent = { eventId: string };

export const installationStarted = createAction<OfEvent & Pick<Installation, 'isUpdate'>>(
  'INSTALLATION_STARTED',
);
export const installationChanged = createAction<OfEvent & Partial<Installation>>(
  'INSTALLATION_CHANGED',
);
export const installationEnded = createAction<OfEvent>('INSTALLATION_ENDED');

const beginning = { step: 0, progress: 0, size: 0, error: null, isAwaited: true } as const;

const initialState: InstallationsState = {};

export const installationsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(installationStarted, (state, { payload: { eventId, isUpdate } }) => ({
      ...state,
      [eventId]: { ...beginning, isUpdate },
    }))
    .addCase(installationChanged, (state, { payload: { eventId, ...changes } }) => {
      const known = ownMember(state, eventId);
      return known ? { ...state, [eventId]: { ...known, ...changes } } : state;
    })
    .addCase(installationEnded, (state, { payload }) => {
      const { [payload.eventId]: _, ...others } = state;
      return others;
    });
});

export const getInstallation = ({ installations }: WithInstallations, eventId?: string | null) =>
  ownMember(installations, eventId);
