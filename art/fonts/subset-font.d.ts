declare module 'subset-font' {
  export default function subsetFont(
    font: Uint8Array,
    text: string,
    options?: { targetFormat?: string; noHinting?: boolean; keepFeatures?: string[]; dropTables?: string[] },
  ): Promise<Uint8Array>;
}
