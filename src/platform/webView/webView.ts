import type { ComponentType } from 'react';

export interface WebPage {
  address: string;
  isLoading: boolean;
  /** Runs a script in the page. */
  run(script: string): void;
}

interface Props {
  /** Of the first page. */
  address: string;
  /** A page starts to load, or has loaded. */
  onPage: (page: WebPage) => void;
  onError: (error: unknown) => void;
}

/** Pages of the web within a screen, as large as their place. */
export type WebView = ComponentType<Props>;
