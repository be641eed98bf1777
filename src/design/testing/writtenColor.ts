/** A colour as the browser writes it in its computed styles, so that looks and chips compare. */
export const writtenColor = (color: string) => {
  const probe = document.body.appendChild(document.createElement('i'));
  probe.style.color = color;
  const written = getComputedStyle(probe).color;
  probe.remove();
  return written;
};
