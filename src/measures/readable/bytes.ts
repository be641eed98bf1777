const UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

/** Counts by 1024. */
export const formatBytes = (bytes: number, decimals = 2): string => {
  const exponent = bytes > 0 ? Math.floor(Math.log(bytes) / Math.log(1024)) : 0;
  const rounded = (bytes / 1024 ** exponent).toFixed(Math.max(0, decimals));
  return `${Number(rounded)} ${UNITS[exponent]}`;
};
