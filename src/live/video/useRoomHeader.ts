import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';

type Header = { title: string; isPortrait: boolean };

/** A room that lies on its side has the whole screen. */
export const useRoomHeader = ({ title, isPortrait }: Header) =>
  useNavigationScreenOptions(
    { title, useDefaultHeaderLeft: true, contentWidth: 'window' },
    `${title} ${isPortrait}`,
    { headerShown: isPortrait },
  );
