import type { WebView as Facility } from './webView';

/** A browser keeps what goes on in another site's page to itself, and takes no scripts for it. */
export const WebView: Facility = ({ address, onPage, onError }) => {
  const run = () => onError({ description: `No script runs in ${address} from outside` });
  return (
    <iframe
      title={address}
      src={address}
      style={{ flex: 1, border: 0 }}
      onLoad={() => onPage({ address, isLoading: false, run })}
    />
  );
};
