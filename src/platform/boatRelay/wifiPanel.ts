const PANEL = 'iframe[title="Wi-Fi"]';
const listeners = new Set<() => void>();
const tell = () => {
  for (const listener of [...listeners]) listener();
};

export const isWifiPanelOpen = () => document.querySelector(PANEL) !== null;

/** Tells that it has opened or closed. */
export const hearWifiPanel = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

/** As Android shows its own: over the lower part of the application, until the user has picked a network or had enough. */
export const openWifiPanel = (address: string) => {
  const open = document.querySelector<HTMLIFrameElement>(PANEL);
  if (open) {
    open.src = address;
    return;
  }
  const panel = document.createElement('iframe');
  panel.title = 'Wi-Fi';
  panel.src = address;
  panel.style.cssText =
    'position:fixed;inset:auto 0 0;width:100%;height:60%;border:0;z-index:2147483647;background:#fff';
  const close = ({ source, data }: MessageEvent) => {
    if (source === panel.contentWindow && data === 'wifi-panel-closed') {
      window.removeEventListener('message', close);
      panel.remove();
      // A page without the focus can copy no text, such as the next passphrase.
      window.focus();
      tell();
    }
  };
  window.addEventListener('message', close);
  document.body.append(panel);
  tell();
};
