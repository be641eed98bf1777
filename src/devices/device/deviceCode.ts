/** What a chartplotter's code says of it. */
export interface DecodedDeviceCode {
  brandId: number;
  modelId: number;
  serialNumber: number;
}

/** The code is Base64, of seven bytes and more. Nothing for a text that is no such code. */
export const decodeDeviceCode = (code: string): DecodedDeviceCode | undefined => {
  const bytes = bytesOf(code);
  if (!bytes || bytes.length < 7) {
    return undefined;
  }
  const view = new DataView(bytes.buffer);
  return {
    brandId: view.getUint8(0),
    modelId: view.getUint16(1, true),
    serialNumber: view.getUint32(3, true),
  };
};

const bytesOf = (code: string) => {
  try {
    return Uint8Array.from(atob(code), (letter) => letter.charCodeAt(0));
  } catch {
    return undefined;
  }
};
