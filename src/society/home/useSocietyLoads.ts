import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { hasInternetConnection } from '../../app/requests/callApi';
import { tellFailure } from '../../app/requests/tellFailure';
import { store, type AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useInSight } from '../../app/hooks/useInSight';
import { useRetry } from '../../app/hooks/useRetry';
import { whenIdle } from '../../app/hooks/whenIdle';
import { SPINNER_DELAY } from '../../components/icons/SlowSpinner';
import { showAlert } from '../../platform/dialogs/dialog';
import { loadSocietyData } from '../societyActions';

const getIsLoading = ({ society }: AppState) => society.isLoading;
const getHasTiles = ({ society }: AppState) => society.data.length > 0;
const getError = ({ society }: AppState) => society.error;

/** A page without tiles says it itself. */
const mustTell = (state: AppState) => !!getError(state) && (getHasTiles(state) || IS_SINGLE_EVENT);

const HOUR = 3_600_000;

/** At the start, and when somebody comes back after an hour: phones keep an app for days. */
function useOwnLoads() {
  const dispatch = useAppDispatch();
  const hasTiles = useSelector(getHasTiles);
  const loadedAt = useRef(0);
  const load = useCallback(() => {
    loadedAt.current = Date.now();
    void dispatch(loadSocietyData());
  }, [dispatch]);
  const start = useEffectEvent(() => {
    // A first visit has nothing to show before; later ones draw their tiles first.
    if (hasTiles) return whenIdle(load);
    load();
  });
  useEffect(() => start(), []);
  useInSight(
    useCallback(() => {
      if (loadedAt.current && Math.abs(Date.now() - loadedAt.current) >= HOUR) load();
    }, [load]),
  );
}

/** Over what else has been opened meanwhile comes no dialog but a short message. */
function useWarning() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  return useCallback(() => {
    const title = translate('warningNoServerSocietyTitle');
    if (!navigation.isFocused()) return void dispatch(setSnackbarMessage(title));
    const message = translate('warningNoServerSocietySubtitle');
    showAlert(title, message, [{ text: translate('ok') }], { cancelable: false });
  }, [navigation, dispatch]);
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
      // Below another screen it would only be drawn.
      if (!navigation.isFocused()) return;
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

/** Brings the society up to date, at start and whenever the user pulls. */
export function useSocietyLoads() {
  const dispatch = useAppDispatch();
  const isLoading = useSelector(getIsLoading);
  const hasFailed = !!useSelector(getError);
  const isTold = useSelector(mustTell);
  const [isPulled, setIsPulled] = useState(false);
  const warn = useWarning();
  useOwnLoads();
  useEffect(() => {
    if (isTold) void hasInternetConnection().then((isOnline) => isOnline && warn());
  }, [isTold, warn]);
  useHeaderSpinner(isPulled);
  const onRefresh = async () => {
    setIsPulled(true);
    await dispatch(loadSocietyData());
    setIsPulled(false);
    if (!mustTell(store.getState())) return;
    // Only who asks by hand hears that there is no network, and more than once that the server fails.
    if (!(await hasInternetConnection())) await tellFailure();
    else if (isTold) warn();
  };
  useRetry(hasFailed && !isLoading, () => dispatch(loadSocietyData()));
  return { isLoading, isRefreshing: isPulled, onRefresh: () => void onRefresh() };
}
