import type { ComponentType } from 'react';

export interface WebPage {
  address: string;
  isLoading: boolean;
  /** A browser doesn't tell it. */
  title?: string;
  /** Runs a script in the page. A browser lets none into another site's. */
  run?(script: string): void;
  reload(): void;
}

interface WebViewProps {
  /** Of the first page. */
  address: string;
  /** Asks the server anew, whatever the phone has kept. */
  isFresh?: boolean;
  /** A script that runs in each page before its own content. A browser lets none into another site's. */
  beforeContent?: string;
  /** A page starts to load, or has loaded. */
  onPage?: (page: WebPage) => void;
  onError?: (error: unknown) => void;
  /** A script in the page has posted something. */
  onMessage?: () => void;
  /** Whether a link within the page may be followed. A browser follows all of them. */
  mayOpen?: (address: string) => boolean;
}

/** Pages of the web within a screen, as large as their place. */
export type WebView = ComponentType<WebViewProps>;
