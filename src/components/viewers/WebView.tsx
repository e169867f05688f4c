/*
 * Hands the address, title and message bridge from the route parameters to `OutsidePage`, and
 * wires the left press of the header to `onWebViewClose`.
 */
import { StyleSheet } from 'react-native';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { KeyboardAvoider } from '../../platform/screen/keyboard';
import { OutsidePage } from './OutsidePage';
import { useNavigationModalOptions } from '../header/useNavigationModalOptions';

/** The screen that shows one web page inside the app. */
export function WebView() {
  const { url = '', linkTitle = '', onWebViewClose, ...bridge } = useRouteParams<'WebView'>();
  const { injected, onMessage } = bridge;
  // Without a `linkTitle` the header is given an empty title, while `OutsidePage` falls back to
  // the address.
  useNavigationModalOptions({ title: linkTitle, onHeaderLeftPress: onWebViewClose });
  return (
    <KeyboardAvoider style={styles.screen}>
      <OutsidePage
        uri={url}
        title={linkTitle || url}
        injected={injected}
        onMessage={onMessage}
        showsLoading
      />
    </KeyboardAvoider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
