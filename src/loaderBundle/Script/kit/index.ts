/**
 * The pieces that every screen is made of. Each builder puts one piece into `parent` and answers the component that a
 * view will use; the piece's node is its `.node`. Sizes are those of the middle of a phone screen, 1080 units wide.
 *
 *   export default new Prefab('codeGiftDialog', () => {
 *     const { root, dialog, panel } = panelDialog(CodeGiftDialog, {
 *       name: 'codeGiftDialog', title: '礼包兑换', width: 760, height: 420, blankHint: '点击空白区域关闭',
 *     });
 *     dialog.codeEditBox = inputField(panel, { name: 'giftCodeEditBox', y: 60, width: 560, placeholder: '请输入礼包码' });
 *     dialog.exchangeButton = button(panel, { name: 'exchangeBtn', text: '兑 换', look: 'main', y: -90 });
 *     return root;
 *   });
 */

export * from './BundlePicture';
export * from './badges';
export * from './bubbles';
export * from './buttons';
export { setClaimable } from './Claimable';
export * from './cards';
export * from './controls';
export * from './dialogs';
export * from './drawings';
export * from './gradients';
export * from './nodes';
export * from './PictureName';
export * from './pictures';
export * from './portraits';
export * from './scrolling';
export * from './shapes';
export * from './TapOnly';
export { spareHeight, USUAL_PANEL_HEIGHT } from './tallPanels';
export * from './text';
export * from './theme';
