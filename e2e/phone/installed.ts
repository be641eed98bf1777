import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { type Packages, readPackages } from './packages';

/** The functions that the native side offers to JavaScript by name, and how they answer. */
export type NativeFunctions = Map<string, 'at once' | 'promise' | 'events'>;

export interface NativeModule {
  functions: NativeFunctions;
  /** Classes whose objects live on the native side. Only Expo's modules have them. */
  classes: Map<string, NativeFunctions>;
}
export type NativeModules = Map<string, NativeModule>;

const emptyModule = (): NativeModule => ({ functions: new Map(), classes: new Map() });

const sourcesIn = (folder: string) =>
  existsSync(folder)
    ? readdirSync(folder, { recursive: true, encoding: 'utf8' })
        .filter((file) => /\.(kt|java)$/.test(file))
        .map((file) => readFileSync(path.join(folder, file), 'utf8'))
    : [];

/** Where the block ends that begins at the next brace. */
const endOfBlock = (source: string, start: number) => {
  let depth = 0;
  for (let index = source.indexOf('{', start); index < source.length; index += 1) {
    depth += source[index] === '{' ? 1 : source[index] === '}' ? -1 : 0;
    if (depth === 0) {
      return index;
    }
  }
  return source.length;
};

const DECLARATION = /\b(?:Static)?(Async)?(Function|Class)(?:<[^(]*>)?\(\s*(?:"(\w+)"|(\w+)::class)/g;

const readExpoModule = (source: string): NativeModule => {
  const found = emptyModule();
  let members: NativeFunctions = new Map();
  let end = 0;
  for (const { 1: async, 2: kind, 3: text, 4: type, index } of source.matchAll(DECLARATION)) {
    const name = text ?? type ?? '';
    if (kind === 'Class') {
      members = new Map();
      end = endOfBlock(source, index);
      found.classes.set(name, members);
    } else {
      (index < end ? members : found.functions).set(name, async ? 'promise' : 'at once');
    }
  }
  return found;
};

/** Expo's modules tell in their Kotlin sources what they offer. */
const readExpoModules = (packages: Packages['expo']): NativeModules => {
  const found: NativeModules = new Map();
  for (const { folder, classes } of packages) {
    for (const className of classes) {
      const file = path.join(folder, 'src/main/java', `${className.replaceAll('.', '/')}.kt`);
      const source = readFileSync(file, 'utf8');
      const [, text, constant] = /\bName\(\s*(?:"(\w+)"|(\w+))\s*\)/.exec(source) ?? [];
      const name = text ?? new RegExp(`\\b${constant} = "(\\w+)"`).exec(source)?.[1];
      // Without a name it is called like its class.
      found.set(name ?? className.replace(/.*\./, ''), readExpoModule(source));
    }
  }
  return found;
};

interface Schema {
  modules: Record<
    string,
    {
      type: string;
      moduleName: string;
      excludedPlatforms?: string[];
      spec: {
        methods: { name: string; typeAnnotation: { returnTypeAnnotation?: { type: string } } }[];
        eventEmitters?: { name: string }[];
      };
    }
  >;
}
const reactNative = createRequire(createRequire(import.meta.url).resolve('react-native/package.json'));
const codegen: { combineSchemasInFileList(files: string[], platform: string, exclude: RegExp): Schema } =
  reactNative('@react-native/codegen/lib/cli/combine/combine-js-to-schema');

/** Modules with a contract, as React Native's own generator reads it, where the native side fulfils it. */
const readContracts = (scripts: string[], sources: string[]): NativeModules => {
  const found: NativeModules = new Map();
  const { modules } = codegen.combineSchemasInFileList(scripts, 'android', /__\w+__/);
  for (const [contract, { type, moduleName, excludedPlatforms = [], spec }] of Object.entries(modules)) {
    // Those in C++ come with React Native on every system; the generator writes nothing for any of them.
    const isShared = excludedPlatforms.length > 1;
    const isHere =
      !excludedPlatforms.includes('android') && sources.some((source) => source.includes(`${contract}Spec`));
    if (type === 'NativeModule' && (isShared || isHere)) {
      const { functions, classes } = found.get(moduleName) ?? emptyModule();
      for (const { name, typeAnnotation } of spec.methods) {
        const isPromised = typeAnnotation.returnTypeAnnotation?.type === 'PromiseTypeAnnotation';
        functions.set(name, isPromised ? 'promise' : 'at once');
      }
      for (const { name } of spec.eventEmitters ?? []) {
        functions.set(name, 'events');
      }
      found.set(moduleName, { functions, classes });
    }
  }
  return found;
};

const METHOD = /@ReactMethod[^;{]*?(?:void|fun)\s+(\w+)\s*\(([^{]*)\{/g;

/** Older modules have no contract; their Java sources mark what they offer. */
const readMarked = (sources: string[]): NativeModules => {
  const found: NativeModules = new Map();
  for (const source of sources) {
    const name = /\b(?:(?:NAME|TAG) =|getName\(\)\s*\{\s*return) "(\w+)"/.exec(source)?.[1];
    if (name && source.includes('@ReactMethod')) {
      const { functions, classes } = emptyModule();
      for (const [, method = '', parameters = ''] of source.matchAll(METHOD)) {
        functions.set(method, parameters.includes('Promise ') ? 'promise' : 'at once');
      }
      found.set(name, { functions, classes });
    }
  }
  return found;
};

/** React Native's own modules, and those of the packages that extend it. */
const readReactModules = (packages: Packages['react']): NativeModules => {
  const found = packages.map(({ root, folder }) => {
    const { codegenConfig } = JSON.parse(readFileSync(path.join(root, 'package.json'), 'utf8'));
    const { jsSrcsDir } = codegenConfig?.libraries?.[0] ?? codegenConfig ?? {};
    const sources = sourcesIn(path.join(folder, 'src'));
    return jsSrcsDir ? readContracts([path.join(root, jsSrcsDir)], sources) : readMarked(sources);
  });
  return new Map(found.flatMap((modules) => [...modules]));
};

export interface Installed {
  expo: NativeModules;
  react: NativeModules;
}

/** Every native module that a build for Android would have. */
export const readInstalled = (): Installed => {
  const { expo, react } = readPackages();
  return { expo: readExpoModules(expo), react: readReactModules(react) };
};
