import { randomBytes } from 'node:crypto';
import { expect, it } from 'vitest';
import { fromBase64, toBase64 } from './base64';

it.each([0, 1, 2, 3, 4, 70_001])("writes and reads %i bytes as everybody else's base64 does", (length) => {
  const bytes = randomBytes(length);
  expect(toBase64(bytes)).toBe(bytes.toString('base64'));
  expect(bytes.equals(fromBase64(bytes.toString('base64')))).toBe(true);
});

it.each(['ab=c', 'a b', '奶茶'])('refuses "%s"', (text) => {
  expect(() => fromBase64(text)).toThrow('not a base64 text');
});
