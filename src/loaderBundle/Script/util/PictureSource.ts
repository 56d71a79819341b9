/** Where a picture lies. */
export interface PictureSource {
  path: string;
  bundle: string;
}
