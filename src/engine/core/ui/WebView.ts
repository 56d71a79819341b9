import { DrawingComponent } from '../draw/DrawingComponent';
import { drawnProperties } from '../draw/drawnProperties';

/** A web page at the node's place. */
export class WebView extends DrawingComponent {
  static override readonly unique = true;

  /** Addresses other than http and https are not shown. */
  declare url: string;
}

drawnProperties(WebView, { url: '' });
