/** What such a service finds out about a link. */
export type AttributedLink = {
  error?: string | null;
  url?: string | null;
  /** Keys of the service's own, such as "+non_branch_link". */
  params?: Record<string, unknown> | null;
};

/** A service that knows which link led to the app, also when it had to be installed first. */
export type LinkAttribution = {
  /** Reports the links in place of the system. */
  subscribe(listener: (link: AttributedLink) => void): void;
};

export const linkAttribution: LinkAttribution | undefined = {
  // Its client loads here only: a build without an account has none.
  subscribe(listener) {
    void import('react-native-branch').then(
      ({ default: client }) => client.subscribe(({ error, params }) => listener({ error, params })),
      (error: unknown) => listener({ error: String(error) }),
    );
  },
};
