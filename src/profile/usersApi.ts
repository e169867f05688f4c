import { callApi } from '../app/requests/callApi';
import type { UserData } from '../auth/authState';

/** Another user's profile as the backend shows it. */
export type FullProfile = Partial<UserData> & { id: number };

type Wanted = {
  id: number | string;
  /** Nobody asked for it: offline it fails without a word. */
  hideAlert?: boolean;
};

const getUser = ({ id, hideAlert }: Wanted) =>
  callApi<FullProfile>({
    apiConfig: { url: `/api/entities/users/fullProfile/${encodeURIComponent(id)}` },
    restrictions: { needsAuthenticatedUser: true },
    hideAlert,
  });

export const usersApi = { getUser };
