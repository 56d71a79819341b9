declare module 'subset-font' {
  export default function subsetFont(
    font: Uint8Array,
    text: string | undefined,
    options?: {
      targetFormat?: string;
      noHinting?: boolean;
      keepFeatures?: string[];
      dropTables?: string[];
      /** Goes without a text. */
      keepAllGlyphs?: boolean;
    },
  ): Promise<Uint8Array>;
}
