import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { KeyboardAvoider } from '../../platform/screen/keyboard';
import { Error } from '../screen/Error';
import { OutsidePage } from './OutsidePage';
import { useNavigationModalOptions } from '../header/useNavigationModalOptions';

/** The screen that shows one web page inside the app. */
export function WebView() {
  const { url = '', linkTitle = '', onWebViewClose, ...bridge } = useRouteParams<'WebView'>();
  const { injected, onMessage } = bridge;
  const [error, setError] = useState('');
  useNavigationModalOptions({ title: linkTitle, onHeaderLeftPress: onWebViewClose });
  if (error) return <Error text={error} />;
  return (
    <KeyboardAvoider style={styles.screen}>
      <OutsidePage
        uri={url}
        title={linkTitle || url}
        injected={injected}
        onMessage={onMessage}
        showsLoading
        onError={setError}
      />
    </KeyboardAvoider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
