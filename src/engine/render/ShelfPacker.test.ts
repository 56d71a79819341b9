import { expect, it } from 'vitest';
import { SeededRandom } from '../testing/ManualClock';
import { type Place, ShelfPacker } from './ShelfPacker';

it('never gives two pictures the same pixels, and all room comes back', () => {
  const random = new SeededRandom(7);
  const packer = new ShelfPacker(512, 512);
  const taken: Place[] = [];
  for (let round = 0; round < 3000; round++) {
    const place = packer.take(5 + Math.floor(random.next() * 90), 5 + Math.floor(random.next() * 60));
    if (place) {
      expect(place.x + place.width <= 512 && place.y + place.height <= 512).toBe(true);
      const clash = taken.find(
        (other) =>
          place.x < other.x + other.width &&
          place.x + place.width > other.x &&
          place.y < other.y + other.height &&
          place.y + place.height > other.y,
      );
      expect(clash).toBeUndefined();
      taken.push(place);
    }
    if (!place || random.next() < 0.4) packer.release(taken.splice(Math.floor(random.next() * taken.length), 1)[0]!);
  }
  expect(taken.length).toBeGreaterThan(20);
  for (const place of taken) packer.release(place);
  expect(packer.take(512, 60)).not.toBeNull();
});
