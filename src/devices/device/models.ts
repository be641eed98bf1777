/**
 * The makers' product data, in one place: the simulated units take theirs from here too. Model numbers stand in device
 * codes; a series shares its documents.
 */

const series = (name: string, sizes: readonly (number | string)[]) => sizes.map((size) => `${name}${size}`);

/** The names of chartplotter models, each at its number. */
export const MfdModelId: readonly string[] = [
  ...series('HelmStart', [4, 5, 7]),
  ...series('Helm', [7, 9, 12, 16, 19]),
  ...series('HelmCompact', [5, 7, 9]),
  ...series('Skiff', [5, 7, 9]),
  ...series('SkiffPlus', [5, 7, 9, 12]),
  ...series('ReefStart', [5, 7, 9]),
  ...series('Reef', [7, 9, 10, 12, 16, 22]),
  ...series('ReefCompact', [5, 7, 9]),
  ...series('Bay', [7, 9, 12, 16]),
  ...series('BayPlus', [7, 9, 12, 16]),
  ...series('Lagoon', [5, 7, 9, 12]),
  ...series('Strait', [7, 9, 10, 12, 16, 19, 24]),
  ...series('StraitGlass', [16, 19, 22, 24]),
  ...series('StraitBlackBox', [1, 2, 4]),
  ...series('Channel', [7, 9, 12, 16]),
  ...series('Sound', [7, 9, 12]),
  ...series('SoundPlus', [7, 9, 12]),
  ...series('Haven', [5, 7, 9, 12]),
  ...series('Pilot', [7, 9]),
  ...series('PilotPlus', [7, 9, 12]),
  ...series('Bridge', [12, 16, 19, 24]),
  ...series('BridgeBlackBox', [2, 4]),
  ...series('Ombrel', ['S7', 'S9', 'S12', 'S16']),
  ...series('QZR', [7, 10, 12]),
];

/** The family of chartplotters whose guides the application brings to the phone. */
export const QZR = 'QZR';
/** The other large family of the newer platform. */
export const OMBREL = 'Ombrel S';

/** What stands in the model of each chartplotter of the newer platform. */
const NEWER_PLATFORM = [QZR, OMBREL, 'Ombrel L', 'Ombrel P'];
export const modelIsZorvikMFD = (model = '') => NEWER_PLATFORM.some((fragment) => model.includes(fragment));

/** Chartplotters of the operating-system family that can't show their screen elsewhere. */
const WITHOUT_MIRRORING: readonly string[] = ['HelmStart 4', 'HelmStart 5'];
export const deviceCanMirror = (model?: string) => model === undefined || !WITHOUT_MIRRORING.includes(model);
/** Those whose pictures come over UDP, by their whole names. */
export const MFDModelStreamingOnUdp: readonly string[] = [
  ...series('Strait ', [19, 24]),
  ...series('StraitGlass ', [16, 19, 22, 24]),
  ...series('StraitBlackBox ', [1, 2, 4]),
  ...series('BridgeBlackBox ', [2, 4]),
];

/** The sailing processors. */
export const FYRN_EDGE_MODEL = 'FyrnEdge';
export const BOSTREL_MODEL = 'Bostrel';
/** Their product codes, which stand in their device codes, by the numbers that they tell. The first two are of the models above. */
export const LORVEX_PRODUCT_CODES: readonly string[] = ['FE1', 'BO1', 'FE2', 'BO2'];
export const deviceModelIsLorvex = (model = '') =>
  model.includes(FYRN_EDGE_MODEL) || model.includes(BOSTREL_MODEL);

/** The trolling motors, as the list of software for them names them. */
export const PELLAR_PRODUCT_CODE = 1815;
export const QUESSA_PRODUCT_CODE = 8790;
export const TROLLING_PRODUCTS_CODES: readonly number[] = [PELLAR_PRODUCT_CODE, QUESSA_PRODUCT_CODE];

export const deviceModelIsQuessa = (model = '') => /quessa|dravel/i.test(model);

/** The product code of a trolling motor's model. */
export const getDeviceCode = (model?: string) => {
  if (!model) {
    return undefined;
  }
  return deviceModelIsQuessa(model) ? QUESSA_PRODUCT_CODE : PELLAR_PRODUCT_CODE;
};
