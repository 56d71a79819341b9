import { expect, it } from 'vitest';
import { correctOneSign } from './correctOneSign';
import { savePayload } from './testing/savePayload';

const save = savePayload({
  discovery: ['water', 'milk_tea'],
  economy: { currencies: { soft_currency: 1245 } },
  name: '水',
});
const record = `{"accountKey":"amy","revision":7,"checksum":"${save.checksum}","data":${save.serializedData},"synced":null}`;
const start = record.indexOf(save.serializedData);
const places = Array.from(save.serializedData, (_, index) => start + index);
const change = (text: string, at: number, sign: string) => text.slice(0, at) + sign + text.slice(at + 1);

it('puts any one sign of the save right, whatever it has become', () => {
  for (const at of places.filter((place) => record[place] !== '水')) {
    for (const sign of ['\0', '"', '9', 'z', '\ufffd'].filter((other) => other !== record[at])) {
      expect(correctOneSign(change(record, at, sign))).toBe(record);
    }
  }
});

it('makes up nothing where more is damaged', () => {
  for (const at of places.slice(1)) expect(correctOneSign(change(change(record, at, '\0'), at - 1, '\0'))).toBeNull();
  expect(correctOneSign(record.slice(0, -30))).toBeNull();
  expect(correctOneSign(record.replace('水', '火'))).toBeNull();
});
