import { expect, it } from 'vitest';
import { signedAddress } from './signedAddress';

it('signs as the storage does', () => {
  const key = {
    id: 'AKIAIOSFODNN7EXAMPLE',
    secret: 'wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY',
    region: 'us-east-1',
  };
  const address = signedAddress(key, {
    method: 'GET',
    address: 'https://examplebucket.s3.amazonaws.com/test.txt',
    lifetime: 86_400,
    time: new Date('2013-05-24T00:00:00Z'),
  });
  expect(address).toMatch(
    /&X-Amz-Signature=aeeed9bbccd4d02ee5c0109b86d86835f995330da4c265957d157751f604d404$/,
  );
});
