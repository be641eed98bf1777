import { useRef } from 'react';
import type { WebView as Facility } from './webView';

/** A browser keeps what goes on in another site's page to itself. */
export const WebView: Facility = ({ address, onPage }) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const reload = () => {
    if (frame.current) {
      frame.current.src = address;
    }
  };
  return (
    <iframe
      ref={frame}
      title={address}
      src={address}
      style={{ flex: 1, border: 0 }}
      allow="fullscreen"
      onLoad={() => onPage?.({ address, isLoading: false, reload })}
    />
  );
};
