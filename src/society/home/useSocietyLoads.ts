import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { hasInternetConnection } from '../../app/requests/callApi';
import { getNetworkInfo } from '../../app/requests/networkState';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { whenIdle } from '../../app/hooks/whenIdle';
import { showAlert } from '../../platform/dialogs/dialog';
import { loadSocietyData } from '../societyActions';
import { SPINNER_DELAY } from './NothingYet';

const getIsLoading = ({ society }: AppState) => society.isLoading;
const getHasTiles = ({ society }: AppState) => society.data.length > 0;
const getError = ({ society }: AppState) => society.error;

function useFirstLoad() {
  const dispatch = useAppDispatch();
  const hasTiles = useSelector(getHasTiles);
  const load = () => void dispatch(loadSocietyData());
  const start = useEffectEvent(() => {
    // A first visit has nothing to show before; later ones draw their tiles first.
    if (hasTiles) return whenIdle(load);
    load();
  });
  useEffect(() => start(), []);
}

function useConnectionWarning() {
  const dispatch = useAppDispatch();
  const error = useSelector(getError);
  useEffect(() => {
    const warn = async () => {
      if (!error || !(await hasInternetConnection())) return;
      const title = translate('warningNoServerSocietyTitle');
      dispatch(setSnackbarMessage(title));
      const message = translate('warningNoServerSocietySubtitle');
      showAlert(title, message, [{ text: translate('ok') }], { cancelable: false });
    };
    void warn();
  }, [error, dispatch]);
}

/** Reloads that the user did not ask for show in the header's title, unless they are quick. */
function useHeaderSpinner(isPulled: boolean) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const hasTiles = useSelector(getHasTiles);
  const isLoading = useSelector(getIsLoading);
  const isWaiting = isLoading && hasTiles && !isPulled;
  useEffect(() => {
    if (!isWaiting) return;
    let isShown = false;
    const show = () => {
      isShown = true;
      navigation.setParams({ isRefreshing: true });
    };
    const timer = setTimeout(show, SPINNER_DELAY);
    return () => {
      clearTimeout(timer);
      if (isShown) navigation.setParams({ isRefreshing: false });
    };
  }, [isWaiting, navigation]);
}

/** Someone who started without a connection need not press a button once there is one. */
function useLateConnection(load: () => void) {
  const { isConnected } = useSelector(getNetworkInfo);
  const hasTiles = useSelector(getHasTiles);
  const wasOffline = useRef(false);
  const follow = useEffectEvent(() => {
    if (isConnected && wasOffline.current && !hasTiles) load();
    wasOffline.current = isConnected === false;
  });
  useEffect(() => follow(), [isConnected]);
}

/** Brings the society up to date, at start and whenever the user pulls. */
export function useSocietyLoads() {
  const dispatch = useAppDispatch();
  const isLoading = useSelector(getIsLoading);
  const [isPulled, setIsPulled] = useState(false);
  useFirstLoad();
  useConnectionWarning();
  useHeaderSpinner(isPulled);
  const onRefresh = async () => {
    setIsPulled(true);
    await dispatch(loadSocietyData());
    setIsPulled(false);
  };
  useLateConnection(() => void onRefresh());
  return { isLoading, isRefreshing: isPulled, onRefresh: () => void onRefresh() };
}
