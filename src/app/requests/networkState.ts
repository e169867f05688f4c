/*
 * Keeps the latest network report in the store: setNetworkInfo puts it there and the selectors
 * read it.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';

import type { NetworkState } from '../../platform/services/networkState';

export type NetworkSlice = { networkInfo: Partial<NetworkState> };
export type WithNetwork = { network: NetworkSlice };

export const setNetworkInfo = createAction<NetworkState>('SET_NETWORK_INFO');

/**
 * Empty until the first report, so a reader finds undefined fields, not false ones.
 */
const initialState: NetworkSlice = { networkInfo: {} };

export const networkReducer = createReducer(initialState, (builder) => {
  // The report replaces the earlier one whole, so a field it lacks does not linger.
  builder.addCase(setNetworkInfo, (_, { payload }) => ({ networkInfo: payload }));
});

export const getNetworkInfo = (state: WithNetwork) => state.network.networkInfo;

/** False also while the reachability is unknown or no report has come yet. */
export const getIsOnline = (state: WithNetwork) =>
  Boolean(state.network.networkInfo.isConnected && state.network.networkInfo.isInternetReachable);
