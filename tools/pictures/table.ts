// Every picture of the app. A row: the file below its folder without ".png", what is drawn, and the
// size in points (24 where none is given). Need a new one? Add a row and run this folder's draw.ts.
import { type Art, disc, dual, plain, TIGHT, tile } from './art.ts';
import * as own from './drawings.ts';

/**
 * The file may contain folders, as in "sidebar/home", which are made when needed. A single number
 * means a square, a pair means width and height. The art is a function that gets the look when
 * draw.ts runs, so a row names tints but no theme. A name may appear once among the rows that go
 * to the same folder, or the run stops with an error; themed rows share theirs with the light and
 * dark lists. Renaming or removing a row makes the next run delete the files it left behind.
 */
export type Row = [file: string, art: Art, size?: number | [width: number, height: number]];

/**
 * The same 200 by 150 units that own.scene draws in, so one unit is one point, and the files are
 * 200, 400 and 600 pixels wide. Rows with another size for a scene keep the ratio of 4 to 3, such
 * as [120, 90] and [240, 180]; the renderer scales by width, so a different ratio would not
 * stretch the drawing to fit. The type is written out because a bare array would be inferred as
 * number[], which a row does not accept as a size.
 */
const SCENE: [number, number] = [200, 150];
/**
 * The side of the square that own.quiet draws in. As a plain number it stands for both width and
 * height and gives files of 120, 240 and 360 pixels.
 */
const QUIET = 120;

/** Drawn twice: icons/light and icons/dark. */
export const themed: Row[] = [
  // Arrows and trend marks
  ['right-chevron', plain('chevron-right', 'grey', TIGHT), 20],
  ['right-small-chevron', plain('chevron-right', 'grey', TIGHT), 16],
  ['right-vsmall-chevron', plain('chevron-right', 'grey', TIGHT), 12],
  ['right-arrow', plain('arrow-right', 'blue'), 20],
  ['up-arrow-small', plain('arrow-up-bold', 'green', [3, 2, 18, 18]), 12],
  ['arrow-up', plain('chevron-up', 'grey', TIGHT), 18],
  ['arrow-down', plain('chevron-down', 'grey', TIGHT), 18],
  ['arrow-up-blue', plain('chevron-up', 'blue', TIGHT), 18],
  ['arrow-down-blue', plain('chevron-down', 'blue', TIGHT), 18],
  ['triangle-green', own.triangle('up', 'green'), 12],
  ['triangle-red', own.triangle('down', 'red'), 12],
  ['trend-up-neutral', plain('trending-up', 'grey')],
  ['trend-down', plain('trending-down', 'red')],
  ['trend-down-small', plain('trending-down', 'red'), 16],

  // Toolbar, search and general actions
  ['back', plain('arrow-left', 'ink')],
  ['hamburger', plain('menu', 'ink')],
  ['search', plain('magnify', 'ink')],
  ['search-error', dual('text-box-search', 'grey'), 48],
  ['portfolio/more', plain('dots-horizontal', 'white')],
  ['filter', plain('tune-variant', 'ink')],
  ['info', plain('information-outline', 'grey'), 18],
  ['info-single', plain('information-outline', 'blue'), 16],
  ['clear-circle', plain('close-circle', 'grey'), 20],
  ['cancel', plain('close', 'grey')],
  ['plus', plain('plus', 'white')],
  ['plus-dual', dual('plus-circle', 'blue')],
  ['add', plain('plus-circle-outline', 'blue')],
  ['sort-by-dual', dual('sort-variant', 'blue')],
  ['clock', plain('clock-outline', 'grey'), 18],
  ['view-pdf', plain('file-pdf-box', 'red')],

  // Selection and sign-in fields
  ['checkbox-selected', plain('checkbox-marked', 'blue')],
  ['checkbox-unselected', plain('checkbox-blank-outline', 'grey')],
  ['radio-selected', plain('radiobox-marked', 'blue')],
  ['radio-unselected', plain('radiobox-blank', 'grey')],
  ['check-thick-blue', plain('check-bold', 'blue'), 20],
  ['eye-opened', plain('eye-outline', 'grey')],
  ['eye-closed', plain('eye-off-outline', 'grey')],
  ['email', plain('email-outline', 'grey')],
  ['password', plain('lock-outline', 'grey')],

  // Stock actions and content
  ['alert-add', plain('bell-plus-outline', 'blue')],
  ['alert-added', plain('bell-check', 'green')],
  ['portfolio-add', plain('briefcase-plus-outline', 'blue')],
  ['portfolio-added', plain('briefcase-check', 'green')],
  ['setup-alert-icon', own.scene('line', 'bell-ring', 'blue'), [120, 90]],
  ['history-small', plain('history', 'grey'), 16],
  ['stock-allocation-line', plain('chart-donut-variant', 'blue')],
  ['stock-stats-dual', dual('chart-box', 'blue')],
  ['report', disc('file-chart-outline', 'blue'), 32],
  ['forcaster', own.forecaster, [104, 18]],
  ['play-video', plain('play-circle-outline', 'red')],
  ['play-video-large', disc('play', 'red'), 48],

  // Logos and people
  ['solvantra-logo', own.logo, 56],
  ['apple-logo', plain('apple', 'ink')],
  ['youtube-logo', plain('youtube', 'red'), 32],
  ['user-icon', plain('account-outline', 'blue')],
  ['passport-globe-1', own.scene('list', 'earth', 'blue'), [240, 180]],

  // Drawer
  ['sidebar/home', tile('home', 'blue'), 28],
  ['sidebar/markets', tile('chart-line', 'green'), 28],
  ['sidebar/screeners', tile('filter', 'purple'), 28],
  ['sidebar/superstars', tile('account-star', 'yellow'), 28],
  ['sidebar/research-reports', tile('file-chart', 'teal'), 28],
  ['sidebar/watchlist', tile('eye', 'blue'), 28],
  ['sidebar/news', tile('newspaper-variant', 'orange'), 28],
  ['sidebar/portfolio', tile('briefcase', 'green'), 28],
  ['sidebar/alerts', tile('bell', 'red'), 28],
  ['sidebar/rate-us', tile('star', 'yellow'), 28],
  ['sidebar/settings', tile('cog', 'grey'), 28],
  ['sidebar/feedback', tile('message-text', 'teal'), 28],

  // The first pages
  [
    'onboarding/jqx',
    own.welcome('bars', 'shield-check', 'blue', [
      ['Durability', 'green'],
      ['Valuation', 'orange'],
      ['Momentum', 'blue'],
    ]),
    [300, 240],
  ],
  [
    'onboarding/superstar',
    own.welcome('list', 'account-star', 'purple', [
      ['Net worth', 'purple'],
      ['Holdings', 'blue'],
      ['Deals', 'green'],
    ]),
    [300, 240],
  ],
  [
    'onboarding/screeners',
    own.welcome('candles', 'filter', 'teal', [
      ['Growth', 'green'],
      ['Value', 'teal'],
      ['Quality', 'purple'],
    ]),
    [300, 240],
  ],
  [
    'onboarding/portfolio',
    own.welcome('donut', 'briefcase', 'green', [
      ['Returns', 'green'],
      ['Risk', 'orange'],
      ['Health', 'blue'],
    ]),
    [300, 240],
  ],

  // Screener categories
  ['screeners/my-screeners', tile('filter-cog', 'blue'), 32],
  ['screeners/bookmarks', tile('bookmark', 'orange'), 32],
  ['screeners/experts', tile('school', 'purple'), 32],
  ['screeners/jqx-screeners', tile('shield-check', 'green'), 32],
  ['screeners/relative-returns', tile('percent', 'teal'), 32],
  ['screeners/price-volume', tile('chart-bar', 'blue'), 32],
  ['screeners/shareholding', tile('chart-pie', 'purple'), 32],
  ['screeners/moving-average', tile('chart-bell-curve-cumulative', 'orange'), 32],
  ['screeners/fundamentals', tile('finance', 'green'), 32],
  ['screeners/technical', tile('chart-timeline-variant', 'blue'), 32],
  ['screeners/delivery', tile('truck-delivery', 'teal'), 32],
  ['screeners/candle-sticks', tile('chart-waterfall', 'green'), 32],
  ['screeners/red-flags', tile('flag', 'red'), 32],

  // Home menu and drawer groups
  ['dashboard/dashboard-market', tile('chart-line', 'blue'), 40],
  ['dashboard/dashboard-watchlists', tile('eye', 'teal'), 40],
  ['dashboard/dashboard-portfolio', tile('briefcase', 'green'), 40],
  ['dashboard/dashboard-MF', tile('chart-donut', 'purple'), 40],
  ['dashboard/dashboard-screeners', tile('filter', 'orange'), 40],
  ['dashboard/dashboard-reports', tile('file-chart', 'blue'), 40],
  ['dashboard/dashboard-superstars', tile('account-star', 'yellow'), 40],
  ['dashboard/dashboard-fno', tile('swap-vertical-bold', 'pink'), 40],
  ['dashboard/dashboard-news', tile('newspaper-variant', 'orange'), 40],
  ['dashboard/dashboard-ipo', tile('rocket-launch', 'purple'), 40],
  ['dashboard/dashboard-alert', tile('bell', 'red'), 40],
  ['dashboard/dashboard-calendar', tile('calendar-month', 'teal'), 40],
  ['dashboard/dashboard-insights', tile('lightbulb-on', 'yellow'), 40],
  ['dashboard/dashboard-pinnacove', tile('basket', 'green'), 40],
  ['dashboard/market-dashboard', tile('chart-areaspline', 'blue'), 40],
  ['dashboard/screener-dashboard', tile('filter-variant', 'orange'), 40],
  ['dashboard/superstar-dashboard', tile('star-circle', 'yellow'), 40],
  ['dashboard/reports-dashboard', tile('file-document', 'blue'), 40],
  ['dashboard/watchlist-dashboard', tile('eye-outline', 'teal'), 40],
  ['dashboard/news-dashboard', tile('newspaper', 'orange'), 40],
  ['dashboard/portfolio-dashboard', tile('briefcase-outline', 'green'), 40],
  ['dashboard/alert-dashboard', tile('bell-outline', 'red'), 40],
];

/** Pairs whose names differ between the themes. */
export const lightOnly: Row[] = [
  ['add-light-blue', plain('plus-circle-outline', 'blue')],
  ['subtract-light-blue', plain('minus-circle-outline', 'blue')],
];
/**
 * These rows join the themed ones in icons/dark, while the list above joins them in icons/light. A
 * name given here therefore has no file in the light folder: whoever shows such an icon must
 * change the name along with the theme, not just the folder. A row here must not repeat a name
 * from the themed list, since both end up in the same folder, but it may repeat one from the light
 * list. A picture that needs the same name in both themes belongs in the themed list instead.
 */
export const darkOnly: Row[] = [['subtract-white', plain('minus-circle-outline', 'white')]];

/** Drawn once, in colours that stand on both backgrounds: icons. */
export const shared: Row[] = [
  // Arrows and trend marks
  ['long-arrow', own.longArrow, [12, 16]],
  ['Arrow', plain('chevron-down', 'blue', TIGHT), 18],
  ['arrow-green', own.triangle('up', 'green'), 12],
  ['arrow-red', own.triangle('down', 'red'), 12],
  ['arrow-yellow', plain('arrow-left-right-bold', 'yellow', [1, 4.75, 22, 14.5]), [16, 12]],
  ['down-triangle', own.triangle('down', 'ink'), 12],
  ['scroll-arrow', plain('arrow-up', 'white'), 22],
  ['trend-up', plain('trending-up', 'green')],
  ['trend-up-small', plain('trending-up', 'green'), 16],

  // Toolbar, search and general actions
  ['back-home', plain('home-outline', 'blue'), 20],
  ['hamburger-2', plain('menu-open', 'blue')],
  ['search-dual', dual('magnify', 'grey')],
  ['hint', plain('lightbulb-on-outline', 'yellow')],
  ['cross-blue', plain('close', 'blue'), 20],
  ['add-gradient', own.gradientPlus],
  ['add-blue', plain('plus', 'blue')],
  ['pencil', plain('pencil-outline', 'blue')],
  ['delete', plain('trash-can-outline', 'red')],
  ['dragList', plain('drag', 'grey')],
  ['expand-all', plain('unfold-more-horizontal', 'blue')],
  ['alphaalerts/collapse', plain('unfold-less-horizontal', 'blue')],
  ['external-link', plain('open-in-new', 'blue')],
  ['external-url', plain('open-in-new', 'blue')],
  ['power', disc('lightning-bolt', 'yellow'), 32],

  // Sorting, dates and files
  ['arrange-list-descending', plain('sort-variant', 'grey'), 18],
  ['arrange-letter', plain('sort-alphabetical-ascending', 'blue'), 18],
  ['arrange-letter-descending', plain('sort-alphabetical-descending', 'blue'), 18],
  ['arrange-number', plain('sort-numeric-ascending', 'blue'), 18],
  ['arrange-number-descending', plain('sort-numeric-descending', 'blue'), 18],
  ['Calendar', plain('calendar-month-outline', 'blue')],
  ['time-clock-circle', plain('clock-time-four-outline', 'grey')],
  ['calculator', own.calculator, [33, 50]],
  ['export', plain('tray-arrow-down', 'blue')],
  ['excel', plain('microsoft-excel', 'green')],
  ['download-white', plain('download', 'white')],
  ['add-white', plain('plus', 'white')],

  // Checks, marks and badges
  ['check-mark-blue', plain('check', 'blue')],
  ['check-mark', plain('check-bold', 'green')],
  ['blueTick', plain('check-decagram', 'blue')],
  ['roundYes', disc('check-bold', 'green')],
  ['roundNo', disc('close-thick', 'red')],
  ['roundNeutral', disc('minus-thick', 'yellow')],
  ['new-blue', own.newBadge('blue', 'white'), [30, 14]],
  ['new-white', own.newBadge('white', 'blue'), [30, 14]],
  ['tag-green', own.tag('green'), [80, 24]],
  ['tag-red', own.tag('red'), [80, 24]],
  ['tag-yellow', own.tag('yellow'), [80, 24]],
  ['tag-grey', own.tag('grey'), [80, 24]],
  ['point', own.bullet, 11],
  ['pixel', own.pixel, 1],
  ['rank-status', own.scene('bars', 'trophy', 'yellow'), SCENE],
  ['checklist-scale', own.scale, [320, 16]],
  ['checklist-pointer', own.pointer, 16],

  // Stock actions and content
  ['watchlist-add', plain('eye-plus-outline', 'blue')],
  ['watchlist-added', plain('eye-check', 'green')],
  ['stock-alert', dual('bell-ring', 'orange')],
  ['full-buy-stock', plain('plus-box', 'green'), 16],
  ['full-sold-stock', plain('minus-box', 'red'), 16],
  ['history-dual', dual('history', 'blue')],
  ['chart-bubble', disc('chart-bubble', 'blue'), 48],
  ['insights-trend-dual', dual('lightbulb-on', 'blue')],
  ['star', plain('star', 'yellow'), 16],
  ['atom_light_icon_filled_crown', plain('crown', 'yellow')],
  ['video-dual', dual('video', 'red')],
  ['conf-call', plain('phone-in-talk', 'purple'), 18],
  ['rapid-results', plain('lightning-bolt', 'orange'), 18],
  ['aiIcon', plain('creation', 'purple')],
  ['results', tile('file-chart', 'blue'), 32],
  ['dividend', tile('cash-multiple', 'green'), 32],
  ['board', tile('account-group', 'purple'), 32],
  ['bonus', tile('gift', 'orange'), 32],

  // Logos and people
  ['solvantra-full-logo', own.fullLogo, [132, 28]],
  ['logo', own.logo, 130],
  ['facebook-logo', plain('facebook', 'blue')],
  ['google-logo', own.googleLogo],
  ['profile-img', tile('account', 'blue'), 40],

  // Tabs of a stock
  ['stock-details/overview', plain('view-dashboard-outline', 'blue')],
  ['stock-details/technicals', plain('chart-timeline-variant', 'purple')],
  ['stock-details/fundamentals', plain('finance', 'green')],
  ['stock-details/peers', plain('account-group-outline', 'teal')],
  ['stock-details/documents', plain('file-document-multiple-outline', 'orange')],
  ['stock-details/futures-and-options', plain('swap-vertical-bold', 'pink')],
  ['stock-details/corporate-actions', plain('bullhorn-outline', 'red')],
  ['stock-details/deals', plain('handshake-outline', 'green')],
  ['stock-details/my-notes', plain('notebook-edit-outline', 'yellow')],
  ['stock-details/news', plain('newspaper-variant-outline', 'blue')],
  ['stock-details/reports', plain('file-chart-outline', 'purple')],

  // Alerts and news
  ['alerts/alpha-alerts', plain('alpha-a-circle-outline', 'blue')],
  ['alerts/superstar-deals-alerts', plain('account-star-outline', 'yellow')],
  ['alerts/email-alerts', plain('email-alert-outline', 'teal')],
  ['alerts/screener-alerts', plain('filter-outline', 'purple')],
  ['alerts/stock-alerts', plain('bell-ring-outline', 'orange')],
  ['alerts/alerts', tile('bell-ring', 'orange'), 32],
  ['alerts/price', tile('cash', 'green'), 32],
  ['alerts/moving-averages', tile('chart-bell-curve-cumulative', 'blue'), 32],
  ['alerts/volume', tile('chart-bar', 'purple'), 32],
  ['alerts/reports', tile('file-chart', 'teal'), 32],
  ['alerts/externalLinkIcon', plain('open-in-new', 'blue')],
  ['alerts/pdfIcon', plain('file-pdf-box', 'red')],
  ['news/my-newsfeed', plain('rss', 'orange')],
  ['news/news-solvantra', plain('newspaper-variant-outline', 'blue')],
  ['news/trending-news', plain('fire', 'red')],
  ['news/rapid-results', plain('lightning-bolt-outline', 'yellow')],
  ['screeners/screener-entry', plain('login-variant', 'green'), 20],
  ['screeners/screener-exit', plain('logout-variant', 'red'), 20],
  ['screeners/screener-active', plain('pulse', 'blue'), 20],

  // Investors and markets
  ['superstar-details/portfolio-tab', plain('briefcase-outline', 'green')],
  ['superstar-details/bulk-block-deals-tab', plain('handshake-outline', 'purple')],
  ['superstar-details/insider-trades-tab', plain('incognito', 'orange')],
  ['superstars/superstars-individual', plain('account-star-outline', 'yellow')],
  ['superstars/superstars-institutional', plain('bank-outline', 'blue')],
  ['superstars/superstars-fii', plain('earth', 'teal')],
  ['markets/stocks', plain('chart-line', 'green')],
  ['markets/fii-dii', plain('swap-horizontal-bold', 'purple')],
  ['markets/insights', plain('lightbulb-on-outline', 'yellow')],
  ['markets/earnings-calls', plain('phone-in-talk-outline', 'orange')],
  ['market-listing/nifty-50', plain('chart-areaspline', 'blue')],
  ['market-listing/nifty-500', plain('chart-areaspline-variant', 'teal')],
  ['market-listing/watchlist', plain('eye-outline', 'blue')],
  ['market-listing/portfolio', plain('briefcase-outline', 'green')],
  ['screener-stocks/bse', plain('chart-box-outline', 'orange')],

  // Portfolio
  ['portfolio/overview', plain('view-dashboard-outline', 'blue')],
  ['portfolio/holdings', plain('chart-donut', 'green')],
  ['portfolio/watchlist', plain('eye-outline', 'teal')],
  ['portfolio/transactions', plain('swap-horizontal', 'orange')],
  ['portfolio/manage', plain('briefcase-edit-outline', 'purple')],
  ['portfolio/portfolioIcon', plain('briefcase-outline', 'blue')],
  ['portfolio/watchlistIcon', plain('eye-outline', 'blue')],
  ['portfolio/addIcon', plain('plus-circle-outline', 'blue')],
  ['portfolio/holdingsIllustration', own.scene('donut', 'briefcase-plus', 'green'), SCENE],
  ['portfolio/portfolio-analysis', own.scene('bars', 'magnify', 'blue'), SCENE],

  // Futures and options
  ['fno/fno-dashboard', plain('view-dashboard-outline', 'blue')],
  ['fno/futures-screeners', plain('filter-outline', 'orange')],
  ['fno/options-screeners', plain('filter-cog-outline', 'purple')],
  ['fno/future-heatmaps', plain('view-quilt-outline', 'red')],

  // Mutual funds
  ['mutualfund/overview', plain('view-dashboard-outline', 'blue')],
  ['mutualfund/checklist', plain('clipboard-check-outline', 'green')],
  ['mutualfund/analysis', plain('chart-areaspline', 'purple')],
  ['mutualfund/holdings', plain('chart-donut', 'teal')],
  ['mutualfund/returnCalculator', plain('calculator-variant-outline', 'orange')],
  ['mutualfund/similarFund', plain('content-copy', 'blue')],
  ['mutualfund/fundDetails', plain('text-box-outline', 'purple')],
  ['mutualfund/moreFromAmc', plain('office-building-outline', 'green')],
  ['mutualfund/very-high-risk', own.gauge(4), [60, 36]],
  ['mutualfund/high-risk', own.gauge(3), [60, 36]],
  ['mutualfund/medium-risk-high', own.gauge(2), [60, 36]],
  ['mutualfund/medium-risk-low', own.gauge(1), [60, 36]],
  ['mutualfund/low-risk', own.gauge(1), [60, 36]],
  ['mutualfund/very-low-risk', own.gauge(0), [60, 36]],
  ['long-term-growth', tile('sprout', 'green'), 48],
  ['children-future', tile('human-male-child', 'pink'), 48],
  ['save-taxes', tile('piggy-bank', 'orange'), 48],
  ['debt', tile('shield-half-full', 'blue'), 48],
  ['Equity', tile('chart-line', 'green'), 48],
  ['Hybrid', tile('scale-balance', 'purple'), 48],
  ['index-funds', tile('layers-triple', 'teal'), 48],

  // Account
  ['contact-us', own.scene('list', 'face-agent', 'blue'), SCENE],
  ['bell-blue', own.quiet('bell-ring', 'blue'), QUIET],
  ['email-active', plain('toggle-switch', 'blue'), 40],
  ['email-inactive', plain('toggle-switch-off', 'grey'), 40],
  ['mobile-active', plain('toggle-switch', 'blue'), 40],
  ['mobile-inactive', plain('toggle-switch-off', 'grey'), 40],
  ['userrating', own.scene('list', 'star', 'yellow'), SCENE],

  // Nothing to show
  ['no-internet-error', own.quiet('wifi-off'), QUIET],
  ['no-match-grey', own.quiet('text-box-search-outline'), QUIET],
  ['closed-eye-grey', own.quiet('eye-off-outline'), QUIET],
  ['portfolio/stocks-summary-grey', own.quiet('chart-line'), QUIET],
  ['portfolio/mutual-funds-summary-grey', own.quiet('chart-donut'), QUIET],
  ['cloud-grey', own.quiet('weather-partly-cloudy'), QUIET],
  ['empty-watchlist', own.scene('empty', 'eye-plus', 'blue'), SCENE],
  ['alerts/screener-alert', own.scene('candles', 'filter', 'purple'), SCENE],
  ['alerts/stockAlertsIllustration', own.scene('line', 'bell-ring', 'orange'), SCENE],
  ['alerts/illustrationPrice', own.scene('line', 'cash', 'green'), SCENE],
  ['alerts/illustrationMa', own.scene('averages', 'bell-ring', 'blue'), SCENE],
  ['alerts/illustrationVolume', own.scene('bars', 'bell-ring', 'purple'), SCENE],
  ['alerts/illustrationReports', own.scene('list', 'file-chart', 'teal'), SCENE],
];

/** imgs */
export const images: Row[] = [['video-background', own.videoBackground, [140, 78]]];

/** What the phone, the store and the browser tab show of the app: app, in one size each. */
export const app: Row[] = [
  ['icon', own.appIcon, 1024],
  ['adaptive-icon', own.adaptiveIcon, 1024],
  ['splash-icon', own.splashIcon, 1024],
  ['notification-icon', own.notificationIcon, 96],
  ['favicon', own.logo, 48],
];
