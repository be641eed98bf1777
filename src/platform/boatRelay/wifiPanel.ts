/** As Android shows its own: over the lower part of the application, until the user has picked a network or had enough. */
export const openWifiPanel = (address: string) => {
  const panel = document.createElement('iframe');
  panel.title = 'Wi-Fi';
  panel.src = address;
  panel.style.cssText =
    'position:fixed;inset:auto 0 0;width:100%;height:60%;border:0;z-index:2147483647;background:#fff';
  const close = ({ source, data }: MessageEvent) => {
    if (source === panel.contentWindow && data === 'wifi-panel-closed') {
      window.removeEventListener('message', close);
      panel.remove();
    }
  };
  window.addEventListener('message', close);
  document.body.append(panel);
};
