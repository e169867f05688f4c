import type { NativeStackView } from '@react-navigation/native-stack';
import {
  Component,
  useLayoutEffect,
  useRef,
  type ComponentProps,
  type ComponentRef,
  type ReactNode,
  type RefObject,
} from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { motion } from '../platform/screen/reducedMotion';
import { leaveByEscape } from './leaveByEscape.web';
import { StackScreen } from './StackScreen.web';
import { useSceneFocus } from './useSceneFocus.web';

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

/**
 * The second tap of a double one is not meant for the screen that it would meet. Any other tap is,
 * from the first moment.
 */
function coverLastTouch(view: ComponentRef<typeof View> | null): void {
  const cover = view as unknown as HTMLElement | null;
  if (!cover || performance.now() - lastTouch.time > RECENT) return;
  const { left, top } = cover.getBoundingClientRect();
  const place = `${lastTouch.x - left}px ${lastTouch.y - top}px`;
  cover.style.clipPath = `circle(${APART}px at ${place})`;
}

const DURATION = 220;
const EASING = 'cubic-bezier(0.2, 0.8, 0.2, 1)';

/**
 * Moves the new screen in over the last one, and off it on the way back. Screens below stay as they
 * are, only unseen, so that lists keep their place.
 */
export class StackScenes extends Component<StackProps, Held> {
  override state: Held = { keys: [], goesBack: false };
  private frame = 0;
  private timer?: ReturnType<typeof setTimeout>;

  static getDerivedStateFromProps({ state, descriptors }: StackProps, held: Held): Partial<Held> {
    const route = state.routes[state.index]!;
    const top = { route, descriptor: descriptors[route.key]! };
    const keys = state.routes.map(({ key }) => key);
    if (!held.top || held.top.route.key === route.key) return { top, keys };
    return { top, keys, last: held.top, goesBack: held.keys.includes(route.key) };
  }

  override componentDidUpdate(_: StackProps, { last }: Held) {
    if (!this.state.last || this.state.last.route.key === last?.route.key) return;
    this.stopWaiting();
    // The movement begins with the next frame, which busy devices draw late.
    this.frame = requestAnimationFrame(() => {
      this.timer = setTimeout(() => this.setState({ last: undefined }), DURATION);
    });
  }

  override componentWillUnmount() {
    this.stopWaiting();
  }

  private stopWaiting() {
    cancelAnimationFrame(this.frame);
    clearTimeout(this.timer);
  }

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
          movement={last && isTop && !goesBack ? 'in' : isLast && goesBack ? 'out' : undefined}
          rises={rises}
          // Nobody should drop out of a call by it.
          closesByEscape={rises && index > 0 && route.name !== 'VirtualRoomStack'}
        >
          <StackScreen descriptor={descriptor} />
        </MovingScene>
      );
    });
    const comes = last && !goesBack;
    // Beside the new screen, as it comes, the last one still shows.
    if (comes) scenes.splice(-1, 0, <View key="cover" style={StyleSheet.absoluteFill} />);
    return (
      <>
        {scenes}
        {last && (
          <View
            key={topKey}
            ref={comes ? coverLastTouch : undefined}
            style={StyleSheet.absoluteFill}
          />
        )}
      </>
    );
  }
}

type MovingSceneProps = {
  isShown: boolean;
  isTop: boolean;
  stackMoves: boolean;
  movement?: 'in' | 'out';
  /** From the lower edge instead of the side. */
  rises: boolean;
  closesByEscape: boolean;
  children: ReactNode;
};

function MovingScene(props: MovingSceneProps) {
  const { isShown, movement, rises, children } = props;
  const scene = useRef<HTMLElement>(null);
  useSceneFocus(scene, props.isTop, props.stackMoves);
  useLayoutEffect(() => {
    if (!movement) return;
    const away = { opacity: 0, transform: rises ? 'translateY(64px)' : 'translateX(64px)' };
    const place = { opacity: 1, transform: 'none' };
    scene.current?.animate(movement === 'in' ? [away, place] : [place, away], {
      duration: motion(DURATION),
      easing: EASING,
      fill: movement === 'out' ? 'forwards' : 'none',
    });
  }, [movement, rises]);
  return (
    <View
      ref={scene as RefObject<never>}
      {...(props.closesByEscape && ({ onKeyDown: leaveByEscape } as object))}
      style={[styles.scene, !isShown && styles.hidden]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  scene: {
    ...(StyleSheet.absoluteFill as object),
    // What hangs over, such as a cover picture, must not let the browser scroll the whole stack.
    overflow: 'clip',
    // "visible" would show a screen inside a hidden one.
    visibility: 'inherit',
  } as object as ViewStyle,
  hidden: { visibility: 'hidden' } as object as ViewStyle,
});
