/** "A sunny counter": a café tune in F, played as A A B A and a quiet interlude, then from the start again. */
export const BEATS_PER_MINUTE = 84;
export const BEATS_PER_BAR = 4;

/** Keys of the left hand's bass note and of the chord above it. */
const CHORDS = {
  F: [41, 57, 60, 64, 67],
  F6: [41, 53, 57, 60, 62],
  Dm: [38, 53, 57, 60, 64],
  Gm: [43, 53, 57, 58, 62],
  C9: [36, 58, 62, 64, 67],
  C13: [36, 58, 62, 64, 69],
  Csus: [36, 58, 62, 65, 67],
  Am: [45, 55, 60, 64, 67],
  Bb: [46, 57, 60, 62, 65],
  Bbm: [46, 55, 58, 61, 65],
  D7: [38, 54, 57, 60, 63],
} as const;

export type ChordName = keyof typeof CHORDS;
export const chordKeys = (name: ChordName): readonly number[] => CHORDS[name];

export interface Section {
  /** Chords bar by bar; two in one bar share it. */
  chords: readonly (readonly ChordName[])[];
  /** One bar each: notes with their length in beats, "-" is a rest. */
  melody: readonly string[];
  lead: 'guitar' | 'vibes' | 'both';
  drums: 'light' | 'full' | 'none';
}

const verse: Section['chords'] = [['F'], ['Dm'], ['Gm'], ['C9'], ['Am'], ['Dm'], ['Gm', 'C9'], ['F', 'Csus']];
/** For a melody that comes to rest on the key note. */
const verseComingHome: Section['chords'] = [...verse.slice(0, -1), ['F6', 'Csus']];
const opening = ['-:.5 A4:.5 C5:.5 E5:1.5 D5:.5 C5:.5', 'A4:2 -:.5 F4:.5 A4:.5 C5:.5'];

export const FORM: readonly Section[] = [
  {
    chords: verse,
    melody: [
      ...opening,
      'D5:1.5 Bb4:.5 A4:1 G4:1',
      '-:.5 E5:.5 D5:.5 Bb4:1 G4:1.5',
      'C5:1.5 E5:.5 G5:1.5 E5:.5',
      'F5:1 E5:.5 C5:1.5 A4:1',
      'Bb4:.5 C5:.5 D5:1 G4:.5 Bb4:.5 E5:1',
      'C5:2.5 -:1.5',
    ],
    lead: 'guitar',
    drums: 'light',
  },
  {
    chords: verseComingHome,
    melody: [
      ...opening,
      'D5:1 F5:.5 D5:.5 Bb4:1 A4:1',
      '-:.5 G4:.5 Bb4:.5 D5:.5 E5:1.5 D5:.5',
      'C5:1 E5:.5 G5:1 A5:.5 G5:1',
      'F5:.5 E5:1 C5:1 A4:1.5',
      'Bb4:.5 D5:1 C5:.5 Bb4:.5 A4:.5 G4:1',
      'A4:.5 F4:2 -:1.5',
    ],
    lead: 'guitar',
    drums: 'full',
  },
  {
    chords: [['Bb'], ['Am'], ['Gm'], ['F'], ['Bb'], ['Bbm'], ['Am', 'D7'], ['Gm', 'C13']],
    melody: [
      'D5:1.5 F5:1.5 A5:1',
      'G5:2.5 E5:.5 C5:1',
      'Bb4:1 D5:1 F5:1.5 D5:.5',
      'E5:3 -:1',
      'D5:1.5 F5:1.5 A5:1',
      'G5:1.5 F5:.5 Db5:2',
      'C5:1 E5:1 A4:1 C5:1',
      'Bb4:.5 D5:.5 F5:1 E5:1 D5:1',
    ],
    lead: 'vibes',
    drums: 'full',
  },
  {
    chords: verseComingHome,
    melody: [
      ...opening,
      'D5:1.5 Bb4:.5 A4:.5 Bb4:.5 D5:1',
      'E5:1 D5:.5 Bb4:1 G4:1.5',
      'C5:.5 E5:1 G5:2 E5:.5',
      'F5:1 E5:.5 C5:1.5 A4:1',
      'Bb4:.5 C5:.5 D5:1 E5:.5 D5:.5 G4:1',
      'F4:3 -:1',
    ],
    lead: 'both',
    drums: 'full',
  },
  {
    chords: [['Dm'], ['Gm'], ['C9'], ['F'], ['Dm'], ['Gm'], ['Bbm'], ['Csus', 'C13']],
    melody: [
      '-:2 A5:1 E5:1',
      '-:4',
      '-:1 D5:1 G5:2',
      '-:4',
      '-:2 C5:.5 E5:.5 A5:1',
      'F5:2 -:2',
      '-:1 Db5:1 F5:2',
      'D5:2 -:2',
    ],
    lead: 'vibes',
    drums: 'none',
  },
];

const STEPS: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

export interface Note {
  key: number;
  beat: number;
  beats: number;
}

/** The notes of one written bar, their beats counted from its start. */
export function readBar(text: string): Note[] {
  const notes: Note[] = [];
  let beat = 0;
  for (const word of text.split(' ')) {
    const [name, length] = word.split(':') as [string, string];
    const beats = Number(length);
    if (name !== '-') {
      const flat = name.includes('b') ? 1 : 0;
      notes.push({ key: 12 * (Number(name.at(-1)) + 1) + STEPS[name[0]!]! - flat, beat, beats });
    }
    beat += beats;
  }
  if (Math.abs(beat - BEATS_PER_BAR) > 1e-6) throw new Error(`"${text}" lasts ${beat} beats`);
  return notes;
}
