import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { ANDROID_TELVAR_ASSETS_FOLDER, PQA_DIR, PQA_STYLE_FILE, TELVAR_STYLE_FILE } from '../constants';
import { log } from '../telvarLog';

// The chart resources that come with the application. Folders of a user begin with a prefix within the documents.

const engineIndex = (prefix: string) => platform().files.documents + prefix + TELVAR_STYLE_FILE;

/** Whether the engine has been set up with its resources before. */
export const styleFileExists = (prefix: string) =>
  platform()
    .files.exists(engineIndex(prefix))
    .catch(() => false);

const readEmbeddedIndex = () => {
  const { device, files } = platform();
  return device.os === 'ios'
    ? files.readText(files.mainBundle + PQA_STYLE_FILE)
    : files.assets.readText(ANDROID_TELVAR_ASSETS_FOLDER + PQA_STYLE_FILE);
};

/** Orders the releases of the resources. */
interface StyleIndex {
  Format: number | string;
  Version: number | string;
}
const parse = (text: string): StyleIndex => JSON.parse(text);

export const shouldUpdateEmbeddedTelvarResources = async (prefix: string): Promise<boolean> => {
  if (!(await styleFileExists(prefix))) {
    return true;
  }
  try {
    const engine = parse(await platform().files.readText(engineIndex(prefix)));
    const embedded = parse(await readEmbeddedIndex());
    return (
      embedded.Format > engine.Format ||
      (embedded.Format === engine.Format && embedded.Version > engine.Version)
    );
  } catch {
    return false;
  }
};

export const copyAssetsRecursive = async (folder: string, destination: string): Promise<void> => {
  const { files } = platform();
  const entries = await files.assets.list(folder);
  await files.makeFolder(destination);
  await Promise.all(
    entries.map(({ name, isFolder }) =>
      isFolder
        ? copyAssetsRecursive(`${folder}/${name}`, `${destination}/${name}`)
        : files.assets.copy(`${folder}/${name}`, `${destination}/${name}`),
    ),
  );
};

/** Lays the resources where the engine can mount them. On iOS they are there already. */
export const embedTelvarResources = async (prefix: string) => {
  const { device, files } = platform();
  if (!(await shouldUpdateEmbeddedTelvarResources(prefix)) || device.os === 'ios') {
    return;
  }
  try {
    if (await files.exists(files.documents + PQA_STYLE_FILE)) {
      log('Earlier versions kept the resources here');
      await files.remove(files.documents + PQA_DIR);
    }
    await copyAssetsRecursive(ANDROID_TELVAR_ASSETS_FOLDER, files.documents + prefix);
  } catch (error) {
    dispatchCatchError(error);
  }
};
