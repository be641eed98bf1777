import { lazy, Suspense } from 'react';
import type { WebView as Facility } from './webView';

// Few ever see a page within the application.
const Pages = lazy(() => import('./PhonePages'));

export const WebView: Facility = (props) => (
  <Suspense>
    <Pages {...props} />
  </Suspense>
);
