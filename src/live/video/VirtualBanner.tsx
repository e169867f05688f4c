/*
 * Shows a sponsor's picture and, when pressed, leads to a content object, a page of the app or a
 * web address. The parameters decide which: a page type goes before the address, and its target
 * opens after the member has agreed to leave the room. Without a banner type or a picture nothing
 * is drawn.
 */
import { StyleSheet } from 'react-native';

import { NavigationService } from '../../app/NavigationService';
import { screenInFront } from '../../app/screenInFront';
import { Touchable } from '../../components/buttons/Touchable';
import { ImageWithId } from '../../components/images/ImageWithId';
import { getItemByIdWithoutSchema } from '../../content/queries/queries';
import { navigateToUrl } from '../../links/navigateToUrl';
import { leaveVirtualRoomRequest } from '../leaveVirtualRoom';

type BannerParams = {
  /** Any text; without one there is no banner. */
  virtualBannerType?: string | null;
  virtualBannerImage?: string | null;
  /** "object", or any other text for a page. */
  virtualBannerLinkPageType?: string | null;
  /** The page's name, or the object's id. */
  virtualBannerLinkPageName?: string | null;
  virtualBannerLinkUrl?: string | null;
};

type VirtualBannerProps = { params?: BannerParams | null; sessionTitle: string };

/** Over the room, which is there again on the way back. */
const stackName = 'CommonModalStack';

async function openObject(id: string) {
  // Taken before the wait, so that the object opens from the screen that was in front at the
  // press, not from one that came up while it loaded.
  const room = screenInFront();
  // A failed request ends like an unknown object: nothing opens.
  const item = await getItemByIdWithoutSchema(id).catch(() => null);
  if (item) room.openNext({ stackName, screenName: 'detail', params: { item } });
}

const openPage = (screenName: string) =>
  NavigationService.navigate({
    stackName,
    screenName: 'distributor',
    params: { screenName, screenExists: true },
    key: `screenName:${screenName}`,
  });

/** A sponsor's picture below the video, which may lead somewhere. */
export function VirtualBanner({ params, sessionTitle }: VirtualBannerProps) {
  if (!params?.virtualBannerType || !params.virtualBannerImage) return null;
  const { virtualBannerLinkPageType: type, virtualBannerLinkPageName: name } = params;
  const url = params.virtualBannerLinkUrl;
  const open = type === 'object' ? openObject : openPage;
  const press = () => {
    // Without a page type the address is followed directly, with no request to leave made here.
    if (!type) return void (url && navigateToUrl(url, sessionTitle));
    // The target opens in the callback, once it is known that the member leaves; whoever stays is
    // led nowhere.
    leaveVirtualRoomRequest((leaves) => void (leaves && name && open(name)), 'OpenBannerPage');
  };
  return (
    <Touchable
      disabled={!type && !url}
      role={type || url ? 'link' : 'none'}
      aria-label={type || url ? 'Banner' : undefined}
      onPress={press}
    >
      <ImageWithId id={params.virtualBannerImage} resizeMode="contain" style={styles.picture} />
    </Touchable>
  );
}

/**
 * The height is an eighth of the width, up to 96: a width of 400 gives 50, and from 768 on it
 * stays at 96.
 */
const styles = StyleSheet.create({ picture: { width: '100%', aspectRatio: 8, maxHeight: 96 } });
