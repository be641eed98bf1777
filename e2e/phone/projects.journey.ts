import { execFile } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';
import plist from '@expo/plist';
import { AndroidConfig, IOSConfig } from 'expo/config-plugins';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { version } from '../../package.json';
import { bundlerEnvironment } from '../../scripts/buildSettings';
import { forgetOldIntent } from '../../scripts/plugins/oldLinks';
import { giveSocketsRoom } from '../../scripts/plugins/roomForSockets';
import { AppSchemes, EDITIONS, WebAppLinks } from '../../src/core/config/editions';
import { readPackages } from './packages';

const folder = mkdtempSync(path.join(tmpdir(), 'projects-'));
afterAll(() => rmSync(folder, { recursive: true }));

/** Generates the projects in a folder that looks like this one: there they may be, and leave nothing here. */
const generate = async (edition: string) => {
  const root = path.join(folder, edition);
  cpSync('package.json', path.join(root, 'package.json'));
  for (const entry of readdirSync('.')) {
    if (!/^(\.|(package\.json|android|ios|dist)$)/.test(entry)) {
      symlinkSync(path.resolve(entry), path.join(root, entry));
    }
  }
  await promisify(execFile)(process.execPath, ['node_modules/expo/bin/cli', 'prebuild', '--no-install'], {
    cwd: root,
    env: bundlerEnvironment({
      ...process.env,
      CI: '1',
      NODE_ENV: 'production',
      EDITION: edition,
      BUILD_NUMBER: '7',
    }),
  });
};

const editions = Object.values(EDITIONS).map(({ NATIVE_APP_IDENTIFIER }) => NATIVE_APP_IDENTIFIER);
const [FIRST = ''] = editions;

beforeAll(async () => {
  await Promise.all(editions.map(generate));
}, 300_000);

const { getMainActivityOrThrow, getMainApplicationOrThrow, readAndroidManifestAsync } =
  AndroidConfig.Manifest;
const rootOf = (edition: string) => path.join(folder, edition);
const readManifest = (edition: string) =>
  readAndroidManifestAsync(path.join(rootOf(edition), 'android/app/src/main/AndroidManifest.xml'));

const permissionsIn = ({ manifest }: AndroidConfig.Manifest.AndroidManifest) =>
  (manifest['uses-permission'] ?? []).map(({ $ }) => ({
    name: $['android:name'].replace('android.permission.', ''),
    isRemoved: 'tools:node' in $,
  }));

/** What packages bring is part of the application too. What their own libraries bring can't be seen here. */
const readBroughtPermissions = async () => {
  const { expo, react } = readPackages();
  const files = [...expo, ...react].map((one) => path.join(one.folder, 'src/main/AndroidManifest.xml'));
  const manifests = await Promise.all(files.filter((file) => existsSync(file)).map(readAndroidManifestAsync));
  return manifests.flatMap(permissionsIn);
};
const brought = readBroughtPermissions();

const readPermissions = async (edition: string) => {
  const all = [...permissionsIn(await readManifest(edition)), ...(await brought)];
  const removed = all.filter(({ isRemoved }) => isRemoved).map(({ name }) => name);
  return [...new Set(all.map(({ name }) => name))].filter((name) => !removed.includes(name)).sort();
};

/** Whoever adds a feature that needs another one adds it here; whoever adds a package may have to block some. */
const PERMISSIONS = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_NETWORK_STATE',
  'ACCESS_WIFI_STATE',
  // Trolling motors. The first two are the same for older phones.
  'BLUETOOTH',
  'BLUETOOTH_ADMIN',
  'BLUETOOTH_CONNECT',
  'BLUETOOTH_SCAN',
  'CAMERA',
  // The boat's devices: joining their Wi-Fi, sending over it, and hearing their announcements.
  'CHANGE_NETWORK_STATE',
  'CHANGE_WIFI_MULTICAST_STATE',
  'CHANGE_WIFI_STATE',
  'FOREGROUND_SERVICE',
  'FOREGROUND_SERVICE_DATA_SYNC',
  'FOREGROUND_SERVICE_LOCATION',
  'INTERNET',
  'POST_NOTIFICATIONS',
  // So that planned notifications come also after the phone was off.
  'RECEIVE_BOOT_COMPLETED',
  'VIBRATE',
  'WAKE_LOCK',
];

it.each(editions)(
  'generates projects for %s that ask for what its features use, and for nothing else',
  async (edition) => {
    const brand = AppSchemes[edition];
    const name = new RegExp(`\\b${brand}\\b`, 'i');
    const schemes = [brand, `app.${WebAppLinks[edition]}`];

    expect(await readPermissions(edition)).toEqual(PERMISSIONS);
    const { manifest } = await readManifest(edition);
    const heard = new Set(AndroidConfig.Scheme.getSchemesFromManifest({ manifest }));
    expect([...heard]).toEqual([...schemes, 'https', 'content']);
    const gradle = readFileSync(path.join(rootOf(edition), 'android/app/build.gradle'), 'utf8');
    expect(gradle).toContain(`versionName "${version}"`);
    expect(gradle).toContain('versionCode 7');

    const list = plist.parse(readFileSync(IOSConfig.Paths.getInfoPlistPath(rootOf(edition)), 'utf8'));
    const texts = Object.entries(list).filter(([key]) => key.endsWith('UsageDescription'));
    expect(Object.fromEntries(texts)).toEqual({
      NSBluetoothAlwaysUsageDescription: expect.stringMatching(name),
      NSCameraUsageDescription: expect.stringMatching(name),
      NSLocalNetworkUsageDescription: expect.stringMatching(name),
      NSLocationAlwaysAndWhenInUseUsageDescription: expect.stringMatching(name),
      NSLocationWhenInUseUsageDescription: expect.stringMatching(name),
      NSMotionUsageDescription: expect.stringMatching(name),
      NSPhotoLibraryUsageDescription: expect.stringMatching(name),
      NSUserTrackingUsageDescription: expect.stringMatching(name),
    });
    expect(list).toMatchObject({
      CFBundleShortVersionString: version,
      CFBundleVersion: '7',
      CFBundleURLTypes: [
        { CFBundleURLSchemes: [...schemes, `com.${brand}.app`] },
        { CFBundleURLSchemes: [expect.stringMatching(/^fb/)] },
      ],
      CFBundleDocumentTypes: [{ LSItemContentTypes: ['com.topografix.gpx'] }],
      NSAppTransportSecurity: { NSAllowsLocalNetworking: true },
      NSBonjourServices: expect.arrayContaining(['_zorvikdevice._tcp', '_skarvelsettingsrestapi._tcp']),
    });
    expect(list.UIBackgroundModes).toEqual(['audio', 'location']);

    const entitlements = IOSConfig.Entitlements.getEntitlementsPath(rootOf(edition)) ?? '';
    expect(plist.parse(readFileSync(entitlements, 'utf8'))).toMatchObject({
      'com.apple.developer.usernotifications.time-sensitive': true,
    });
  },
);

it('lets Android speak plain HTTP, which the devices of a boat do', async () => {
  const { $ } = getMainApplicationOrThrow(await readManifest(FIRST));
  expect($['android:usesCleartextTraffic']).toBe('true');
});

it('keeps the open page where an Android phone gets larger or bolder letters', async () => {
  const { $ } = getMainActivityOrThrow(await readManifest(FIRST));
  const taken = $['android:configChanges']?.split('|');
  expect(taken).toEqual(expect.arrayContaining(['orientation', 'fontScale', 'fontWeightAdjustment']));
});

it('lets an Android phone ask all addresses of a network at once, also in a project that is there already', async () => {
  const { contents } = await AndroidConfig.Paths.getMainApplicationAsync(rootOf(FIRST));
  const [, after] = contents.split(' loadReactNative(this)\n');
  expect(after).toContain('WebSocketModule.setCustomClientBuilder { it.dispatcher(sockets) }\n');
  expect(giveSocketsRoom(contents)).toBe(contents);
});

it('starts an iPhone without a scene only for a position, and opens no link again that Android has kept', async () => {
  const delegate = readFileSync(IOSConfig.Paths.getAppDelegateFilePath(rootOf(FIRST)), 'utf8');
  const [start, ...others] = delegate.split('startReactNative(');
  expect(start).toMatch(/if launchOptions\?\[\.location\] != nil \{\s+window = UIWindow\([^{}]+$/);
  expect(others).toHaveLength(1);

  const { contents } = await AndroidConfig.Paths.getMainActivityAsync(rootOf(FIRST));
  const written = contents.replace(/\s+/g, ' ');
  expect(written).toMatch(
    /intent\.replaceExtras\(null as android\.os\.Bundle\?\) } super\.onCreate\(null\) }/,
  );
  // A link that Android brings along then is a new one.
  expect(written).toMatch(/ fun onNewIntent\([^)]+\) { if \(!isShown\) { setIntent\(intent\)/);
  // A project of an earlier version cleared the address alone, and lost that link.
  const earlier = contents
    .replace(/ +\/\/ A message[^}]+\n(?= +})/, '')
    .replace(/\n[^\n]+\n *private var isShown[\s\S]+?(?=\n *\/\*\*)/, '');
  expect(earlier).not.toMatch(/replaceExtras|isShown/);
  expect([earlier, contents].map(forgetOldIntent)).toEqual([contents, contents]);
});
