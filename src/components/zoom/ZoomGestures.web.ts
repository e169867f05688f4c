import { keepTouches } from '../../platform/screen/ownTouches.web';
import { bound, follow, zoomAround, type Point, type Transform } from './zoomTransform';

/** Below this a finger or mouse presses what it touches. */
const SLOP = 6;
const DOUBLE_TAP = { time: 300, distance: 30, zoom: 3 };
const GLIDE = 250;
/** Share of its speed that the content keeps in each millisecond after it was let go. */
const FRICTION = 0.995;

const eased = (part: number) => 1 - (1 - part) ** 3;

type ZoomElements = {
  frame: HTMLElement;
  content: HTMLElement;
  /** As large as the enlarged content, so that what stands in it keeps its own size. */
  overlay: HTMLElement;
};

/**
 * Moves and enlarges the content of a frame with fingers, mouse, wheel and keyboard. It writes to the
 * elements by itself: React would be too slow for a finger.
 */
export class ZoomGestures {
  private transform: Transform = { zoom: 1, x: 0, y: 0 };
  private readonly pointers = new Map<number, Point>();
  private start: Point = { x: 0, y: 0 };
  private isMoving = false;
  private speed: Point = { x: 0, y: 0 };
  private movedAt = 0;
  private lastTap = { x: 0, y: 0, at: 0 };
  private animation = 0;
  // Known before the finger moves: to measure while it does would be slow.
  private place = { left: 0, top: 0, width: 0, height: 0 };
  private size = { width: 0, height: 0 };
  private readonly resizes = new ResizeObserver(() => {
    this.measure();
    this.show(this.transform);
  });

  constructor(
    private readonly elements: ZoomElements,
    private readonly options: { maxZoom: number; covered: number },
  ) {
    this.resizes.observe(elements.frame);
    this.resizes.observe(elements.content);
  }

  /** Answers what ends it. */
  listen(): () => void {
    const ending = new AbortController();
    const on = <Name extends keyof HTMLElementEventMap>(
      name: Name,
      handler: (event: HTMLElementEventMap[Name]) => void,
      more?: AddEventListenerOptions,
    ) => this.elements.frame.addEventListener(name, handler, { signal: ending.signal, ...more });
    on('pointerdown', (event) => this.press(event));
    on('pointermove', (event) => this.move(event));
    on('pointerup', (event) => this.release(event));
    on('pointercancel', (event) => this.release(event));
    on('wheel', (event) => this.wheel(event), { passive: false });
    on('click', (event) => this.click(event), { capture: true });
    on('focusin', (event) => this.reveal(event.target as Element));
    keepTouches(this.elements.frame, ending.signal);
    return () => {
      ending.abort();
      this.resizes.disconnect();
      cancelAnimationFrame(this.animation);
    };
  }

  reset(): void {
    this.glideTo({ zoom: 1, x: 0, y: 0 });
  }

  private measure() {
    const { frame, content } = this.elements;
    const { left, top, width, height } = frame.getBoundingClientRect();
    this.place = { left, top, width, height: height - this.options.covered };
    this.size = { width: content.offsetWidth, height: content.offsetHeight };
  }

  private show(transform: Transform) {
    const { zoom, x, y } = (this.transform = bound(transform, this.size, this.place));
    const { content, overlay } = this.elements;
    content.style.transform = `translate(${x}px, ${y}px) scale(${zoom})`;
    overlay.style.transform = `translate(${x}px, ${y}px)`;
    overlay.style.width = `${this.size.width * zoom}px`;
    overlay.style.height = `${this.size.height * zoom}px`;
  }

  private animate(step: (elapsed: number) => boolean) {
    cancelAnimationFrame(this.animation);
    const begin = performance.now();
    const next = () => {
      if (step(performance.now() - begin)) this.animation = requestAnimationFrame(next);
    };
    this.animation = requestAnimationFrame(next);
  }

  private glideTo(target: Transform) {
    const from = this.transform;
    const between = (name: keyof Transform, part: number) =>
      from[name] + (target[name] - from[name]) * part;
    this.animate((elapsed) => {
      const part = eased(Math.min(1, elapsed / GLIDE));
      this.show({ zoom: between('zoom', part), x: between('x', part), y: between('y', part) });
      return part < 1;
    });
  }

  private pointOf({ clientX, clientY }: MouseEvent): Point {
    return { x: clientX - this.place.left, y: clientY - this.place.top };
  }

  private press(event: PointerEvent) {
    if (event.button > 0) return;
    cancelAnimationFrame(this.animation);
    if (!this.pointers.size) {
      this.isMoving = false;
      this.measure();
    }
    this.start = this.pointOf(event);
    this.speed = { x: 0, y: 0 };
    this.pointers.set(event.pointerId, this.start);
  }

  private move(event: PointerEvent) {
    const last = this.pointers.get(event.pointerId);
    if (!last) return;
    const point = this.pointOf(event);
    const distance = Math.hypot(point.x - this.start.x, point.y - this.start.y);
    if (!this.isMoving && this.pointers.size < 2 && distance < SLOP) return;
    this.isMoving = true;
    // A mouse may leave the frame, and what a finger touched first may go away.
    this.elements.frame.setPointerCapture(event.pointerId);
    const before = [...this.pointers.values()];
    this.pointers.set(event.pointerId, point);
    this.show(follow(this.transform, before, [...this.pointers.values()], this.options.maxZoom));
    const time = Math.max(1, event.timeStamp - this.movedAt);
    this.movedAt = event.timeStamp;
    // Fingers that have spread the content let go of it where it is.
    const push = before.length > 1 ? 0 : 1 / time;
    this.speed = { x: (point.x - last.x) * push, y: (point.y - last.y) * push };
  }

  private release(event: PointerEvent) {
    if (!this.pointers.delete(event.pointerId) || this.pointers.size) return;
    if (!this.isMoving) this.tap(event);
    else if (event.timeStamp - this.movedAt < 50) this.slide();
  }

  /** The content goes on for a while in the direction in which it was pushed. */
  private slide() {
    const { speed, transform } = this;
    const far = 1 / (1 - FRICTION);
    this.animate((elapsed) => {
      const way = far * (1 - FRICTION ** elapsed);
      this.show({
        ...this.transform,
        x: transform.x + speed.x * way,
        y: transform.y + speed.y * way,
      });
      return Math.hypot(speed.x, speed.y) * FRICTION ** elapsed > 0.02;
    });
  }

  private tap(event: PointerEvent) {
    const point = this.pointOf(event);
    const { x, y, at } = this.lastTap;
    const isNear = Math.hypot(point.x - x, point.y - y) < DOUBLE_TAP.distance;
    const isSecond = isNear && event.timeStamp - at < DOUBLE_TAP.time;
    this.lastTap = { ...point, at: isSecond ? 0 : event.timeStamp };
    if (!isSecond) return;
    if (this.transform.zoom > 1) this.reset();
    else
      this.glideTo(
        zoomAround(this.transform, Math.min(DOUBLE_TAP.zoom, this.options.maxZoom), point),
      );
  }

  /** Who moved the content did not mean what lies under the finger at the end. */
  private click(event: MouseEvent) {
    if (this.isMoving && event.detail > 0) event.stopPropagation();
  }

  private wheel(event: WheelEvent) {
    event.preventDefault();
    cancelAnimationFrame(this.animation);
    this.measure();
    // A wheel tells lines or 100 points a notch, two fingers on a touch pad a few points.
    const amount = event.deltaMode ? event.deltaY * 30 : event.deltaY;
    const zoom = this.transform.zoom * Math.exp(-amount / (event.ctrlKey ? 100 : 400));
    const kept = Math.min(this.options.maxZoom, Math.max(1, zoom));
    this.show(zoomAround(this.transform, kept, this.pointOf(event)));
  }

  /** The keyboard may reach what lies outside the frame. */
  private reveal(element: Element) {
    if (!element.matches(':focus-visible')) return;
    const [inner, outer] = [element, this.elements.frame].map((one) => one.getBoundingClientRect());
    const missing = (start: number, end: number, from: number, to: number) =>
      start < from ? from - start : end > to ? to - end : 0;
    const x = missing(inner!.left, inner!.right, outer!.left, outer!.right);
    const y = missing(inner!.top, inner!.bottom, outer!.top, outer!.bottom);
    if (x || y)
      this.glideTo({ ...this.transform, x: this.transform.x + x, y: this.transform.y + y });
  }
}
