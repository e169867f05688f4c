import { callApi } from '../app/requests/callApi';
import type { UserData } from '../auth/authState';

/** Another user's profile as the backend shows it. */
export type FullProfile = Partial<UserData> & { id: number };

const getUser = ({ id }: { id: number | string }) =>
  callApi<FullProfile>({
    apiConfig: { url: `/api/entities/users/fullProfile/${encodeURIComponent(id)}` },
    restrictions: { needsAuthenticatedUser: true },
  });

export const usersApi = { getUser };
