/*
 * Keeps the device's list of countries in step with the backend. A request for the version comes
 * first and decides whether the whole list is fetched. The list goes into device storage, while
 * its version is handed on as the result of the request.
 */
import { runRequest } from '../../app/requests/runRequest';
import { retrieveData, storeData } from '../../app/storage/storage';
import { COUNTRIES_KEY } from '../../app/storage/storageKeys';
import type { AppThunk } from '../../app/store';
import { profileApi } from '../profileApi';
import { GET_COUNTRIES, type CountryRecord } from './countriesState';

/** The list as the device has it; empty before the first load. */
export async function getLocalCountries(): Promise<CountryRecord[]> {
  const stored = await retrieveData<CountryRecord[]>(COUNTRIES_KEY);
  // Covers a missing entry as well as a stored value that is no list, so callers can use the
  // length without a check.
  return Array.isArray(stored) ? stored : [];
}

async function saveCountries(countries: CountryRecord[]): Promise<void> {
  const isSaved = await storeData(COUNTRIES_KEY, JSON.stringify(countries));
  if (!isSaved) throw new Error('The countries could not be stored.');
}

/** Fetches the list when the backend has another one than the device. */
export const getApiCountries = (): AppThunk<Promise<unknown>> => (dispatch, getState) => {
  const update = async () => {
    const { version: known } = getState().countries;
    const { version } = await profileApi.getCountriesVersion();
    // An equal version is not enough: when the list is gone from storage, it is fetched again. The
    // empty result names no version, so the known one stays.
    if (version === known && (await getLocalCountries()).length) return {};
    const answer = await profileApi.getCountries();
    // This throws when storing fails, before the new version is returned. Otherwise the next run
    // would take the old list for the new one.
    await saveCountries(answer.countries);
    return { version: answer.version };
  };
  return dispatch(runRequest(GET_COUNTRIES, update));
};
