export type PdfViewProps = {
  /** A web address. */
  url: string;
  /** Keep the downloaded file with those of this event; "" for the society. */
  eventId: string;
  cache?: boolean;
  singlePage?: boolean;
  /** Colour of the progress. */
  color?: string;
  onLoad?: (pageCount: number) => void;
  onError?: (mayBrowserShow?: boolean) => void;
};
