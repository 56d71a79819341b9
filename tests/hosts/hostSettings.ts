/** The build settings that the stand-in hosts expect. All are made up. */
export const HOST_SETTINGS = {
  ANDROID_BRIDGE_CLASS: 'example/bar/Bridge',
  ANDROID_CALLBACK_NAME: 'answerGame',
  ANDROID_DOWNLOAD_DIRS: '/app/cache/downloads',
  DOUYIN_APP_ID: 'app-id',
  DOUYIN_SERVER_BASE_URL: 'https://server.example',
  DOUYIN_REWARDED_AD_UNIT_ID: 'rewarded-unit',
  DOUYIN_INTERSTITIAL_AD_UNIT_ID: 'interstitial-unit',
  DOUYIN_SHARE_TEMPLATE_ID: 'share-template',
  DOUYIN_SUBSCRIBE_TEMPLATE_ID: 'subscribe-template',
  DOUYIN_FEED_CONTENT_ID: 'feed-content',
  DOUYIN_BUNDLE_BASE_URL: 'https://files.example/bundles',
  DOUYIN_BUNDLE_VERSIONS:
    'itemIconsMid=m1&itemIconsLate=l1&itemIconsPost1=p1&itemIconsPost2=p2&itemIconsPost3=p3&itemIconsPost4=p4' +
    '&foodStreetShopBundle=s1',
};
