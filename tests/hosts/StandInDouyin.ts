import { Answers } from './Answers.ts';

type Listener = (event?: object) => void;
type Options = Record<string, unknown> & { success?: Listener; fail?: Listener };

/** What the operations that answer later report when they succeed. */
const RESULTS: Record<string, object> = {
  shareAppMessage: {},
  addShortcut: {},
  navigateToScene: {},
  loadSubpackage: {},
  reportScene: {},
  requestSubscribeMessage: {},
  requestFeedSubscribe: { success: true },
  storeFeedData: {},
  showModal: { confirm: true },
  exitMiniProgram: {},
  vibrateShort: {},
  vibrateLong: {},
};

/** Stands for the mini-game runtime; `runtime` is what the game finds as `tt`. */
export class StandInDouyin {
  /** By the operation's name; an advert's are "rewarded.load", "interstitial.show" and the like. */
  readonly answers = new Answers();
  readonly calls: [operation: string, ...args: unknown[]][] = [];
  /** A test may take operations away, as older phones lack them. */
  readonly runtime: Record<string, unknown> = {};
  player = 'amy';
  launchOptions: object = { scene: '023040', query: {} };
  isSubscribed = false;
  isAdvertShowing = false;
  /** Ends the game and starts it again. */
  restart: () => void = () => {};
  private readonly listeners = new Map<string, Listener[]>();

  constructor() {
    for (const [operation, result] of Object.entries(RESULTS)) this.offerLater(operation, () => result);
    this.offerLater('login', () => ({ code: `secret-login-code.${this.calls.length}.${this.player}` }));
    this.offerLater('checkFeedSubscribeStatus', () => ({ status: this.isSubscribed }));
    this.offer('getSystemInfoSync', () => ({ platform: 'ios' }));
    this.offer('getLaunchOptionsSync', () => this.launchOptions);
    this.offer('canIUse', (feature) => feature === 'checkFeedSubscribeStatus.object.allScene');
    this.offer('setPreferredFramesPerSecond');
    this.offer('reportAnalytics');
    this.offer('restartMiniProgramSync', () => this.restart());
    this.offer('createRewardedVideoAd', () => this.createAdvert('rewarded'));
    this.offer('createInterstitialAd', () => this.createAdvert('interstitial'));
    for (const event of ['onFeedStatusChange', 'onHide', 'onShow']) this.runtime[event] = this.listenerOf(event);
  }

  /** The player leaves the video that is showing. */
  closeAdvert(isWatched: boolean): void {
    if (!this.isAdvertShowing) throw new Error('No advert is showing');
    this.isAdvertShowing = false;
    const closeWith = (event: object) => () => this.emit('rewarded.onClose', event);
    void this.answers.treat('rewarded.close', {
      serve: () => closeWith({ isEnded: isWatched }),
      refuse: () => this.emit('rewarded.onError', { errMsg: 'the video broke off' }),
      talkNonsense: closeWith({}),
    });
  }

  emit(event: string, data?: object): void {
    for (const listener of this.listeners.get(event) ?? []) listener(data);
  }

  argumentsOf(operation: string): unknown[][] {
    return this.calls.filter(([name]) => name === operation).map(([, ...args]) => args);
  }

  private offer(operation: string, work: (...args: unknown[]) => unknown = () => {}): void {
    this.runtime[operation] = (...args: unknown[]) => {
      this.calls.push([operation, ...args]);
      return work(...args);
    };
  }

  private offerLater(operation: string, work: () => object): void {
    this.runtime[operation] = (options: Options) => this.ask(operation, options, work);
  }

  private ask(operation: string, { success, fail, ...options }: Options, work: () => object): void {
    this.calls.push([operation, options]);
    void this.answers.treat(operation, {
      serve: () => {
        const result = work();
        return () => success?.(result);
      },
      refuse: () => fail?.({ errMsg: `${operation}:fail` }),
      talkNonsense: () => success?.(),
    });
  }

  private listenerOf(event: string): (listener: Listener) => void {
    return (listener) => void this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener]);
  }

  private createAdvert(kind: 'rewarded' | 'interstitial'): object {
    const events = ['onLoad', 'onError', 'onClose'];
    const promised = (operation: string, work: () => void) => () =>
      new Promise((success, fail) =>
        this.ask(`${kind}.${operation}`, { success, fail }, () => {
          work();
          return {};
        }),
      );
    return {
      ...Object.fromEntries(events.map((event) => [event, this.listenerOf(`${kind}.${event}`)])),
      load: promised('load', () => this.emit(`${kind}.onLoad`)),
      show: promised('show', () => {
        if (kind === 'rewarded') this.isAdvertShowing = true;
      }),
      destroy: () => {
        this.calls.push([`${kind}.destroy`]);
        for (const event of events) this.listeners.delete(`${kind}.${event}`);
      },
    };
  }
}
