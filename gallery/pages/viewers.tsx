/*
 * Shows the viewers for documents, sound, video and web pages, each with sources that work and
 * some that are bound to fail. Viewers that depend on a screen are placed in a small navigator,
 * either by a helper that wraps a component as the only screen or by a navigator written out in
 * the entry. The others are drawn directly in a box of fixed height.
 */
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Asset } from 'expo-asset';
import { useState, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { EmbeddedPage } from '../../src/components/html/EmbeddedPage';
import { MediumText } from '../../src/components/text/texts';
import { AudioControls } from '../../src/components/viewers/AudioControls';
import { PDFViewer } from '../../src/components/viewers/PDFViewer';
import { VideoPlayer } from '../../src/components/viewers/VideoPlayer';
import { ViewRecordingVideo } from '../../src/components/viewers/ViewRecordingVideo';
import { WebView } from '../../src/components/viewers/WebView';
import { WebPage } from '../../src/platform/pages/WebPage';
import type { Examples } from '../examples';
import { samplePdf } from '../samplePdf';
import { sampleSound } from '../sampleSound';

/**
 * One stack serves several examples. That works because the navigation state lives in the
 * NavigationContainer around each navigator, not in this object.
 */
const Stack = createNativeStackNavigator();
/**
 * Handed over as initialParams, so the web page screen finds its address and title in its route as
 * if it had been navigated to.
 */
const evaluation = { url: 'https://example.org', linkTitle: 'Evaluation form' };

/**
 * The fixed zero in the duration suits single digits only: 9 gives "00:09", but 12 would give
 * "00:012".
 */
const sounds = [4, 9].map((seconds) => ({ uri: sampleSound(seconds), duration: `00:0${seconds}` }));

function Recordings() {
  // Toggled as 1 - index, which needs exactly two sounds. AudioControls has no key, so the same
  // instance receives the new uri and duration when the sound changes.
  const [index, setIndex] = useState(0);
  return (
    <>
      <AudioControls {...sounds[index]!} id="talk" />
      <DefaultButton title="Another one" onPress={() => setIndex(1 - index)} />
    </>
  );
}

const MissingRecording = () => <AudioControls uri="/missing.mp3" duration="12:30" id="talk" />;

/**
 * The bundler has to find the file, so require takes a literal path; fromModule then turns the
 * module into an address the player can load. The relative position keeps the container in the
 * normal layout.
 */
const RecordedTalk = () => (
  <ViewRecordingVideo
    uri={Asset.fromModule(require('../../demo/files/camera.mp4')).uri}
    id="talk"
    width={320}
    height={180}
    zIndex={1}
    containerStyle={styles.inFlow}
  />
);

/** Recordings stop when their screen is left, so they need one. */
const onScreen =
  (component: ComponentType, height = 120) =>
  () => (
    <View style={{ height }}>
      <NavigationContainer documentTitle={{ enabled: false }}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Recording" component={component} />
        </Stack.Navigator>
      </NavigationContainer>
    </View>
  );

/**
 * Has to be a screen of a navigator, since useNavigation throws without one. Hosts under .invalid
 * never resolve, so the players show how they look when nothing can load.
 */
function OutsideVideos() {
  // The type argument names the one method used, because the untyped stack doesn't know its screen
  // names. 'Next' must match the name given to the screen in the entry below.
  const navigation = useNavigation<{ navigate(name: string): void }>();
  return (
    <>
      <VideoPlayer type="WEBVIEW" src="https://video.invalid/talk" width="100%" height={90} />
      <EmbeddedPage src="https://video.invalid/film" title="Film" height="90" />
      <EmbeddedPage src="https://small.invalid/clip" title="Clip of a small site" height="60" />
      <DefaultButton title="Next screen" onPress={() => navigation.navigate('Next')} />
    </>
  );
}

/**
 * The stack puts this above the videos and keeps them mounted beneath, so leaving a screen can be
 * tried without removing it.
 */
const NextScreen = () => <MediumText text="The next screen" />;

/**
 * onScreen runs here once per entry, while the module loads, so each wrapped component keeps its
 * identity between renders. Calling it inside a render would mount a new navigator each time.
 * Turning documentTitle off keeps a container from renaming the browser tab.
 */
export const viewers: Examples = {
  PDF: () => (
    <View style={styles.document}>
      <PDFViewer url={samplePdf(60)} />
    </View>
  ),
  'PDF that fails': () => (
    <View style={styles.small}>
      <PDFViewer url="/missing.pdf" />
    </View>
  ),
  'PDF of a server that is closed to other pages': () => (
    <View style={styles.document}>
      <PDFViewer url="http://papers.example/poster.pdf" />
    </View>
  ),
  Recording: onScreen(Recordings),
  'Recording that is missing': onScreen(MissingRecording),
  'HTML of an organiser': () => (
    <WebPage
      title="Welcome"
      html="<body style='font:16px sans-serif'><p>Welcome. <a href='https://example.org'>Read on</a></p></body>"
      style={styles.small}
    />
  ),
  'Web page screen': () => (
    <View style={styles.document}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="WebView" component={WebView} initialParams={evaluation} />
        </Stack.Navigator>
      </NavigationContainer>
    </View>
  ),
  'Recorded video': onScreen(RecordedTalk, 180),
  'Videos of other sites': () => (
    <View style={styles.document}>
      <NavigationContainer documentTitle={{ enabled: false }}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Videos" component={OutsideVideos} />
          <Stack.Screen name="Next" component={NextScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </View>
  ),
  Video: () => <VideoPlayer type="WEBVIEW" src="https://video.invalid/talk" width="100%" />,
};

const styles = StyleSheet.create({
  document: { height: 360 },
  small: { height: 90 },
  inFlow: { position: 'relative' },
});
