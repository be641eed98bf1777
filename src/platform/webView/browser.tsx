import { type ComponentProps, useEffect, useRef, useState } from 'react';
import type { BoatRelay } from '../boatRelay/boatRelay';
import { isAboard } from '../tcp/bytes';
import type { WebView as Facility } from './webView';

type Relay = Pick<BoatRelay, 'webOf'>;

/** Where a browser can load the page: the simulated boat shows those of its devices. */
const useReachable = (address: string, { webOf }: Relay) => {
  const [relayed, setRelayed] = useState<string>();
  const isOfDevice = isAboard(address);
  useEffect(() => {
    if (isOfDevice) webOf(address).then(setRelayed);
  }, [address, isOfDevice, webOf]);
  return isOfDevice ? relayed : address;
};

const Frame = ({ address, onPage, relay }: ComponentProps<Facility> & { relay: Relay }) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const page = useReachable(address, relay);
  const reload = () => {
    if (frame.current && page) {
      frame.current.src = page;
    }
  };
  return page ? (
    <iframe
      ref={frame}
      title={address}
      src={page}
      style={{ flex: 1, border: 0 }}
      allow="fullscreen"
      onLoad={() => onPage?.({ address, isLoading: false, reload })}
    />
  ) : null;
};

/** A browser keeps what goes on in another site's page to itself. */
export const createWebView =
  (relay: Relay): Facility =>
  (props) => <Frame {...props} relay={relay} />;
