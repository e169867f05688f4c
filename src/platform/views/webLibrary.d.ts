// Inner files of the web library, which come without types.

declare module 'react-native-web/dist/exports/createElement' {
  export default function createElement(type: string, props: object): import('react').ReactElement;
}

declare module 'react-native-web/dist/exports/StyleSheet' {
  /** Answers the names of classes, and what is left to the element itself. */
  const StyleSheet: {
    (styles: unknown): [classes: string, style: object | null];
    create<Styles>(styles: Styles): Styles;
  };
  export default StyleSheet;
}

declare module 'react-native-web/dist/exports/StyleSheet/compiler/normalizeValueWithProperty' {
  export default function withPixels(value: unknown, property?: string): unknown;
}

declare module 'react-native-web/dist/exports/Text/TextAncestorContext' {
  const IsInText: import('react').Context<boolean>;
  export default IsInText;
}

declare module 'react-native-web/dist/exports/UIManager' {
  type Found = (...place: number[]) => void;
  const UIManager: {
    measure: (element: Element, found: Found) => void;
    measureInWindow: (element: Element, found: Found) => void;
    measureLayout: (element: Element, from: Element, failed: () => void, found: Found) => void;
  };
  export default UIManager;
}

declare module 'react-native-web/dist/modules/AccessibilityUtil' {
  const AccessibilityUtil: {
    /** The element that says by itself what the role says. */
    propsToAccessibilityComponent: (props: object) => string | undefined;
  };
  export default AccessibilityUtil;
}

declare module 'react-native-web/dist/modules/createDOMProps' {
  export default function createDOMProps(type: string, props: object): object;
}

declare module 'react-native-web/dist/modules/forwardedProps' {
  type Names = Record<string, true>;
  export const defaultProps: Names;
  export const accessibilityProps: Names;
  export const clickProps: Names;
  export const focusProps: Names;
  export const keyboardProps: Names;
  export const mouseProps: Names;
  export const touchProps: Names;
}

declare module 'react-native-web/dist/modules/useElementLayout' {
  type Host = import('react').RefObject<Element | null>;
  export default function useElementLayout(host: Host, onLayout: unknown): void;
}

declare module 'react-native-web/dist/modules/useResponderEvents' {
  type Host = import('react').RefObject<Element | null>;
  export default function useResponderEvents(host: Host, handlers: object): void;
}
