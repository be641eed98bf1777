import { expect, it } from 'vitest';
import { elementsNamed, readXml, toXmlRecord } from './xml';

it('finds elements by the name as it is written, at any depth, in their order', () => {
  const root = readXml(`\uFEFF<?xml version="1.0" encoding="UTF-8"?>
    <gpx xmlns="http://www.topografix.com/GPX/1/1">
      <rte><rtept lat="59.1" lon="10.2"><name>Færder &amp; V&#229;g</name></rtept><name><![CDATA[<Out>]]></name></rte>
      <gpxx:name>no</gpxx:name>
    </gpx>`);
  const names = elementsNamed('name', root);
  expect(names.map(({ text }) => text)).toEqual(['Færder & Våg', '<Out>']);
  expect(elementsNamed('rtept', root)[0]?.attributes).toEqual({ lat: '59.1', lon: '10.2' });
});

it('makes a record of a forecast', () => {
  const forecast = (times: string) =>
    toXmlRecord(
      readXml(`<weatherdata created="now"><product class="pointData">${times}</product></weatherdata>`),
      ['time'],
    );
  const time = '<time from="12" to="12"><location altitude="3"><windSpeed mps="4.1"/></location></time>';
  const record = { from: '12', to: '12', location: { altitude: '3', windSpeed: { mps: '4.1' } } };
  expect(forecast(time)).toEqual({ created: 'now', product: { class: 'pointData', time: [record] } });
  expect(forecast(time + time)).toMatchObject({ product: { time: [record, record] } });
});

it.each([
  ['is cut off', '<gpx><wpt lat="1"'],
  ['is a page about an error', '<html><body><br>Bad gateway</body></html>'],
  ['is no XML', 'Too many requests'],
  ['is empty', ''],
  ['wants a file of the device', '<!DOCTYPE a [<!ENTITY x SYSTEM "file:///etc/passwd">]><a>&x;</a>'],
  [
    'would grow without end',
    '<!DOCTYPE a [<!ENTITY x "aaaaaaaaaa"><!ENTITY y "&x;&x;&x;&x;&x;&x;&x;&x;">]><a>&y;&y;&y;</a>',
  ],
])('refuses a document that %s', (_what, document) => {
  expect(() => readXml(document)).toThrow();
});
