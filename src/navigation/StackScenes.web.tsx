import type { NativeStackView } from '@react-navigation/native-stack';
import {
  Component,
  useRef,
  useState,
  type ComponentProps,
  type ComponentRef,
  type ReactNode,
  type RefObject,
} from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { useTimeout } from '../app/hooks/useTimeout';
import { Palette } from '../components/theme/palette';
import { KeptTheme } from '../components/theme/ThemeProvider';
import { leaveByEscape } from './leaveByEscape.web';
import { StackScreen } from './StackScreen.web';
import { useMovement } from './useMovement.web';
import { useSceneFocus } from './useSceneFocus.web';
import { DOUBLE_TAP } from '../platform/screen/doubleTap';

type StackProps = ComponentProps<typeof NativeStackView>;
type Route = StackProps['state']['routes'][number];
type Scene = { route: Route; descriptor: StackProps['descriptors'][string] };

type Held = {
  keys: string[];
  top?: Scene;
  /** The scene that was in front until now, while the screens move. */
  last?: Scene;
  goesBack: boolean;
};

/** Taps inside frames are not heard. */
let lastTouch = { x: 0, y: 0, time: -Infinity };
window.addEventListener(
  'pointerdown',
  ({ clientX: x, clientY: y }) => (lastTouch = { x, y, time: performance.now() }),
  true,
);

/** An older touch has not opened the screen. */
const RECENT = 1000;
/** Points between the two taps of a double one. */
const APART = 48;

function coverLastTouch(view: ComponentRef<typeof View> | null): void {
  const cover = view as unknown as HTMLElement | null;
  if (!cover || performance.now() - lastTouch.time > RECENT) return;
  cover.style.left = `${lastTouch.x - APART}px`;
  cover.style.top = `${lastTouch.y - APART}px`;
}

/**
 * The second tap of a double one is not meant for the screen that it would meet. Any other tap is,
 * from the first moment, and so is the next step back.
 */
function LastTouch({ stackMoves, goesBack }: { stackMoves: boolean; goesBack: boolean }) {
  // The screen may come to rest before that tap.
  const [isFresh, setIsFresh] = useState(stackMoves && !goesBack);
  useTimeout(() => setIsFresh(false), DOUBLE_TAP);
  return (stackMoves || isFresh) && <View ref={coverLastTouch} style={styles.touched} />;
}

/**
 * Moves the new screen in over the last one, and off it on the way back. Screens below stay as they
 * are, only unseen, so that lists keep their place.
 */
export class StackScenes extends Component<StackProps, Held> {
  override state: Held = { keys: [], goesBack: false };

  static getDerivedStateFromProps({ state, descriptors }: StackProps, held: Held): Partial<Held> {
    const route = state.routes[state.index]!;
    const top = { route, descriptor: descriptors[route.key]! };
    const keys = state.routes.map(({ key }) => key);
    if (!held.top || held.top.route.key === route.key) return { top, keys };
    return { top, keys, last: held.top, goesBack: held.keys.includes(route.key) };
  }

  private rest = () => this.setState({ last: undefined });

  private scenes(): Scene[] {
    const { state, descriptors } = this.props;
    const { last, goesBack } = this.state;
    const scenes = state.routes.map((route) => ({ route, descriptor: descriptors[route.key]! }));
    if (!last || state.routes.some(({ key }) => key === last.route.key)) return scenes;
    scenes.splice(goesBack ? scenes.length : -1, 0, last);
    return scenes;
  }

  override render() {
    const { top, last, goesBack } = this.state;
    const topKey = top?.route.key;
    const scenes = this.scenes().map(({ route, descriptor }, index) => {
      const isTop = route.key === topKey;
      const isLast = route.key === last?.route.key;
      const rises = descriptor.options.presentation === 'fullScreenModal';
      return (
        <MovingScene
          key={route.key}
          isShown={isTop || isLast}
          isTop={isTop}
          stackMoves={!!last}
          direction={last && isTop && !goesBack ? 'in' : isLast && goesBack ? 'out' : undefined}
          onRest={this.rest}
          rises={rises}
          closesByEscape={rises && index > 0}
        >
          <KeptTheme isInFront={isTop}>
            <StackScreen descriptor={descriptor} />
          </KeptTheme>
        </MovingScene>
      );
    });
    // Beside the new screen, as it comes, the last one still shows.
    if (last && !goesBack) {
      scenes.splice(-1, 0, <View key="cover" style={StyleSheet.absoluteFill} />);
    }
    return (
      <View style={styles.stack}>
        {scenes}
        <LastTouch key={topKey} stackMoves={!!last} goesBack={goesBack} />
      </View>
    );
  }
}

type MovingSceneProps = {
  isShown: boolean;
  isTop: boolean;
  stackMoves: boolean;
  direction?: 'in' | 'out';
  /** From the lower edge instead of the side. */
  rises: boolean;
  onRest: () => void;
  closesByEscape: boolean;
  children: ReactNode;
};

function MovingScene(props: MovingSceneProps) {
  const scene = useRef<HTMLElement>(null);
  useSceneFocus(scene, props.isTop, props.stackMoves);
  useMovement(scene, props, props.onRest);
  return (
    <View
      ref={scene as RefObject<never>}
      {...(props.closesByEscape && ({ onKeyDown: leaveByEscape } as object))}
      // Nobody means a screen that leaves.
      pointerEvents={props.direction === 'out' ? 'box-only' : undefined}
      style={[styles.scene, !props.isShown && styles.hidden]}
    >
      {props.children}
    </View>
  );
}

const styles = StyleSheet.create({
  // The browser would scroll to a field that takes the focus beside the window.
  stack: { ...(StyleSheet.absoluteFill as object), overflow: 'clip' } as object as ViewStyle,
  scene: {
    ...(StyleSheet.absoluteFill as object),
    backgroundColor: Palette.WHITE,
    // What hangs over, such as a cover picture, must not let the browser scroll the whole stack.
    overflow: 'clip',
    // "visible" would show a screen inside a hidden one.
    visibility: 'inherit',
  } as object as ViewStyle,
  // Placed in the window, and beside it at first: to ask for its place would hold the new screen up.
  touched: {
    position: 'fixed',
    left: -2 * APART,
    top: 0,
    width: 2 * APART,
    height: 2 * APART,
    borderRadius: APART,
  } as object as ViewStyle,
  hidden: { visibility: 'hidden' } as object as ViewStyle,
});
