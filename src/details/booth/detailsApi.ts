import { callApi } from '../../app/requests/callApi';

export type BusinessCard = {
  /** The exhibitor's name. */
  title: string;
  /** Where the exhibitor receives cards. */
  email: string;
  /** The server takes no empty text. */
  message: string;
  eventName: string;
  /** The sender's e-mail address and how it was sent. */
  userProfileURL: string;
};

export const detailsApi = {
  sendExhibitorBusinessCard: (data: BusinessCard) =>
    callApi({
      apiConfig: { method: 'post', url: '/api/services/email/exhibitor/businessCard', data },
      restrictions: { needsAuthenticatedUser: true },
    }),
};
