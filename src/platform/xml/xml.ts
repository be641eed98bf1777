import { SaxesParser } from 'saxes';

export interface XmlElement {
  /** As it is written. The prefix of the document's own elements is left out. */
  name: string;
  attributes: Record<string, string>;
  children: XmlElement[];
  /** What is written in it directly, without what is in its children. */
  text: string;
}

/**
 * Reads a document from anywhere, the same on every device. Fails on one that isn't well formed. Nothing is loaded for
 * it, and of entities it knows only the five of XML itself: another one makes the document a bad one.
 */
export const readXml = (document: string): XmlElement => {
  const parser = new SaxesParser<{ xmlns: false }>({ xmlns: false });
  const open: XmlElement[] = [];
  let root: XmlElement | undefined;
  let prefix = '';
  parser.on('error', (error) => {
    throw error;
  });
  parser.on('opentag', ({ name, attributes }) => {
    if (!root) {
      prefix = name.slice(0, name.indexOf(':') + 1);
    }
    const plain = name.startsWith(prefix) ? name.slice(prefix.length) : name;
    const element = { name: plain, attributes, children: [], text: '' };
    open.at(-1)?.children.push(element);
    root ??= element;
    open.push(element);
  });
  const addText = (text: string) => {
    const element = open.at(-1);
    if (element) element.text += text;
  };
  parser.on('text', addText);
  parser.on('cdata', addText);
  parser.on('closetag', () => open.pop());
  parser.write(document).close();
  if (!root) {
    throw new Error('The document has no element');
  }
  return root;
};

/** All elements of that name within another one, at any depth, in the order in which they begin. */
export const elementsNamed = (name: string, within: XmlElement): XmlElement[] => {
  const found: XmlElement[] = [];
  const visit = ({ children }: XmlElement) => {
    for (const child of children) {
      if (child.name === name) found.push(child);
      visit(child);
    }
  };
  visit(within);
  return found;
};

type XmlValue = string | XmlRecord;
interface XmlRecord {
  [name: string]: XmlValue | XmlValue[];
}

const toValue = (element: XmlElement, lists: readonly string[]): XmlValue =>
  element.children.length === 0 && Object.keys(element.attributes).length === 0
    ? element.text
    : toXmlRecord(element, lists);

/**
 * An element as a record of its attributes and children, all values texts. Children that occur more than once become a
 * list, those named in `lists` always do.
 */
export const toXmlRecord = (
  { attributes, children }: XmlElement,
  lists: readonly string[] = [],
): XmlRecord => {
  const values = new Map<string, XmlValue[]>();
  for (const child of children) {
    const alike = values.get(child.name) ?? [];
    alike.push(toValue(child, lists));
    values.set(child.name, alike);
  }
  return Object.fromEntries([
    ...Object.entries(attributes),
    ...[...values].map(([name, alike]): [string, XmlValue | XmlValue[]] => {
      const [only] = alike;
      return [name, only === undefined || alike.length > 1 || lists.includes(name) ? alike : only];
    }),
  ]);
};
