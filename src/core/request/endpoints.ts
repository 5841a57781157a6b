// Every path that the app asks the server for. API paths are appended to the base URL of the
// remote settings; pages of the web site are appended to a web root. Misspelt names are the ones
// the server uses.

// Sign-in, account and app settings
export const EMAIL_LOGIN_API_URL = 'auth/login/';
export const EMAIL_SIGN_UP_API_URL = 'auth/otp/registration/';
export const VALIDATE_OTP_SIGNUP = 'signup-validate-otp/';
export const RESEND_VERIFICATION_OTP = 'resend-verification-otp/';
export const SEND_OTP_LOGIN = 'login-generate-otp/';
export const VALIDATE_OTP_LOGIN = 'login-validate-otp/';
export const GOOGLE_LOGIN_API_URL = 'auth/google/';
export const FACEBOOK_LOGIN_API_URL = 'auth/facebook/';
export const APPLE_LOGIN_API_URL = 'auth/apple/';
export const LOGOUT_API_URL = 'auth/logout/';
export const BASIC_INFO_API_URL = 'auth/basicinfo/';
export const USER_INFO_API_URL = 'userinfo/';
export const USER_DASHBOARD_API_URL = 'dashboard/';
export const USER_DASHBOARD_API_URL_V2 = 'dashboard-v2/';
export const DASHBOARD_COMBINED_V2_USER_STUFFS_URL = 'dashboard/combined-user-stuffs-v2/';
export const SAVE_USER_RATING_URL = 'save-user-rating/';
export const CONTACT_URL = 'contact/';
export const USER_NOTIFICATION_SETTING = 'notification/detail/';
export const DELETE_MY_ACCOUNT_URL = 'mapp/webview/accounts/delete-account/';
export const DELETE_MY_ACCOUNT_SUCCESS_URL = 'accounts/account-successfully-deleted/';

// Search
export const SEARCH_API_URL = 'search/';
export const SEARCH_API_URL_V2 = 'search-v2/';
export const SEARCH_ALL_API_URL = 'search-all/';
export const FNO_STOCK_SEARCH_URL = 'fno/search/';
export const IPO_SEARCH_URL = 'ipo-search/';
export const SUPERSTAR_SEARCH = 'superstar-search/';

// Stock page
export const STOCK_OVERVIEW_URL = 'stock/overview-v4/';
export const STOCK_OHLC_CHART_URL = 'stock/ohlc/';
export const STOCK_FUNDAMENTAL_URL = 'stock/fundamental/';
export const STOCK_TECHNICAL_ANALYSIS_V2_URL = 'stock/technical-analysis-v2/';
export const CANDLESTICK_DESCRIPTION_URL = 'descriptions/';
export const STOCK_SHAREHOLDING_URL = 'stock/share-holding-page-v2/';
export const STOCK_HOLDING_HISTORY_URL = 'stock/holding/history/';
export const STOCK_CORP_ACTIONS_URL = 'stock/corporate-actions/';
export const STOCK_DIVIDEND_URL = 'stock/dividend/';
export const STOCK_BONUS_SPLIT_URL = 'stock/bonussplit/';
export const STOCK_BOARD_MEETINGS_URL = 'stock/board-meetings/';
export const GET_STOCK_BULK_BLOCK_DEALS_URL = 'stock/bulk-block-deals-stock/';
export const GET_STOCK_INSIDER_TRADES_DEALS_URL = 'stock/insider-trading-sast-stock/v2/';
export const STOCK_MY_METRICS_URL_V2 = 'stock/getStockMetricParameterListV2/';
export const STOCK_SEARCH_ALL_PARAMETER = 'stock/getAllSearchParameters/';
export const STOCK_ADD_EDIT_PARAMETER = 'stock/addEditParamsList/';
export const STOCK_GET_NOTES = 'stock/getNotes/';
export const STOCK_ADD_EDIT_NOTES = 'stock/addEditNotes/';
export const STOCK_ABOUT_URL = 'mapp/webview/about-the-stock-loader/';
export const STOCK_FUNDAMENTAL_WEBVIEW_URL = 'mapp/webview/financials-loader/';
export const STOCK_PEERGROUP_COMPARISON_WEBVIEW_URL = 'fundamentals/peer-comparison-view/';
export const STOCK_DELIVERY_URL = 'equity/delivery-analysis-webview/';
export const STOCK_REPORT_URL = 'download/stock-pdf-report/';

// News, announcements and research
export const STOCK_NEWSFEED_URL = 'newsfeed/stock/';
export const FINUSER_NEWSFEED_URL = 'newsfeed/finuser/';
export const BROKER_NEWSFEED_URL = 'newsfeed/broker/';
export const CORPORATE_ANNOUNCEMENTS_NEWSFEED_URL = 'newsfeed/corporate/announcements/';
export const RESEARCH_REPORTS_BY_STOCK_URL = 'research-reports/by-stock/';
export const TRENDING_NEWS_URL = 'trending/news/';
export const NEWS_BY_SOLVANTRA_URL = 'news-by-solvantra/';
export const RAPID_RESULTS_URL = 'rapid-results/';
export const MY_NEWS_FEED_URL = 'my-newsfeed/';
export const PORTFOLIO_NEWS_FEED_URL = 'portfolio-newsfeed/';
export const WATCHLIST_NEWS_FEED_URL = 'watchlist-newsfeed/';
export const MY_CORP_ANNOUNCEMENTS_URL = 'my-corporate-announcements/';
export const PORTFOLIO_ANNOUNCEMENTS_URL = 'portfolio-corporate-announcements/';
export const WATCHLIST_ANNOUNCEMENTS_URL = 'watchlist-corporate-announcements/';
export const REPORTS_BY_TYPE_URL = 'research-reports/by-type/';
export const REPORTS_BY_BROKER_URL = 'research-reports/by-broker/';
export const RESEARCH_REPORT_BROKER_LIST_URL = 'research-reports/broker-list/';
export const CONFERENCE_CALLS_URL = 'conference-calls/';
export const INVESTOR_PRESENTATIONS_URL = 'investor-presentations/';

// Ziruzav (the markets tab)
export const GET_MARKET_DATA_URL = 'marketsData/';
export const GET_ALL_CALENDAR_EVENTS = 'events/calendar-v2/';
export const SECTORS_DASHBOARD_URL = 'market/sector-industry-index/dashboard/v2/';
export const MARKET_SECTOR_CONSTITUENTS_URL = 'market-constituents/sector/';
export const MARKET_INDUSTRY_CONSTITUENTS_URL = 'market-constituents/industry/';
export const MARKET_INDEX_CONSTITUENTS_URL = 'index-constituents/';
export const FII_DII_WEBVIEW_URL = 'macro-data/fii-dii-webview/mapp-default/';

// Futures and options (pages after `WEBVIEW_BASE_URL`)
export const FUTURES_DASHBOARD_URL = 'futures-options/dashboard/futures/';
export const OPTIONS_DASHBOARD_URL = 'futures-options/dashboard/options/';
export const FUTURES_HEATMAP_URL = 'futures-options/heatmap/';
export const FUTURES_SCREENER_URL = 'futures-options/futures/';
export const OPTIONS_SCREENER_URL = 'futures-options/options/';
export const FUTURES_STOCK_URL = 'futures-options/derivative/';
export const FNO_PARTICIPANTS_WISE_OI_URL = 'futures-options/reports/participants-wise-oi/';

// IPOs (pages after `WEBVIEW_BASE_URL`)
export const IPO_DASHBOARD_URL = 'ipo-dashboard-loader/';
export const IPO_SCREENER_URL = 'ipo-screener-loader/';
export const IPO_RECENLTY_LISTED_URL = 'ipo-screener-loader/recently-listed/';
export const IPO_DETAILS_URL = 'ipo-detail-loader/';

// Screeners and data downloader
export const SCREENER_STOCKS_URL = 'screener/';
export const SCREENER_WATCHLIST_STOCKS_URL = 'screener/user/';
export const MY_SCREENERS_URL = 'screeners/list/myscreeners/';
export const BOOKMARKED_SCREENER_URL = 'screeners/list/bookmark/';
export const SCREENERS_BY_TAG_URL_V2 = 'screeners/list/tags-v2/';
export const SCREENERS_CATEGORY_LIST = 'screeners/list/category/';
export const SCREENER_BOOKMARK_STATUS_URL = 'screeners/bookmark/status/';
export const ADD_SCREENER_BOOKMARK_URL = 'screeners/bookmark/add/';
export const DELETE_SCREENER_BOOKMARK_URL = 'screeners/bookmark/delete/';
export const SCREENER_SYSTEM_STOCK_GROUPS_URL = 'screeners/system-stock-groups/';
export const SCREENER_USER_SG_AND_METRICS_URL = 'screeners/user-sg-and-metrics/';
export const DELETE_CUSTOM_SCREENER = 'api/screener-v2/delete/';
export const CREATE_CUSTOM_SCREENER_WEBVIEW = 'screener/create-screener/loader/';
export const EDIT_CUSTOM_SCREENER_WEBVIEW = 'screener/edit-screener-loader/';
export const GET_STOCK_GROUP_AND_PARAMETER_LIST_URL = 'get-data-downloader-options/';
export const GET_STOCK_GROUP_AND_PARAMETER_LIST_SCREENER_URL =
  'get-data-downloader-options/screener/';
export const GET_STOCK_GROUP_AND_PARAMETER_LIST_PORTFOLIO_URL =
  'get-data-downloader-options/portfolio/';
export const GET_STOCK_GROUP_AND_PARAMETER_LIST_WATCHLIST_URL =
  'get-data-downloader-options/watchlist/';
export const DATA_DOWNLOAD_EXCEL_URL = 'data-downloader/excel/';
export const DATA_DOWNLOAD_EXCEL_SCREENER_URL = 'data-downloader/excel/screener/';
export const DATA_DOWNLOAD_EXCEL_PORTFOLIO_URL = 'data-downloader/excel/portfolio/';
export const DATA_DOWNLOAD_EXCEL_WATCHLIST_URL = 'data-downloader/excel/watchlist/';

// Alerts and notifications
export const ACTIVE_STOCK_ALERTS_URL = 'stock/alert/active/';
export const ADD_STOCK_ALERT_URL = 'stock/alert/add/';
export const DELETE_STOCK_ALERT_URL = 'stock/alert/delete/';
export const GET_STOCK_PRICE_ALERT = 'stock/alert/getStockPriceAlert/';
export const SET_STOCK_PRICE_ALERT = 'stock/alert/setStockPriceAlert/';
export const MANAGE_PRICE_TARGET_ALERT_URL = 'price-target-alert-loader/manage/';
export const TRIGGERED_PRICE_TARGET_ALERT_URL = 'price-target-alert-loader/triggered/';
export const GET_ACTIVE_SCREENER_ALERTS_URL = 'screeners/alert/get-active/';
export const MODIFY_SCREENER_ALERTS_URL = 'screeners/alert/modify/';
export const USER_ACTIVE_ALERTS_URL = 'screeners/alert/user-active-alerts/';
export const SCREENER_ALERTS_HISTORY_URL = 'screeners/alert/get-alert-history/';
export const GET_CUSTOM_PARAMETER_URL = 'getCustomParameters/';
export const GET_ACTIVE_SUPERSTAR_ALERTS_URL = 'superstar/alert/get-active/';
export const SET_SUPERSTAR_ALERTS = 'superstar/alert/add-remove/';
export const EMAIL_ALERTS_URL = 'get-email-alerts/';
export const SET_EMAIL_ALERTS_URL = 'set-email-alerts/set/';
export const CLEAR_EMAIL_ALERTS_URL = 'set-email-alerts/clear/';
export const MANAGE_ALPHA_ALERTS_URL = 'alpha-alerts/get-modify-alert/';
export const TRIGGERED_ALPHA_ALERTS_URL = 'alpha-alerts/get-triggered/';
export const GET_ALPHAALERTS_STOCK_GROUPS_URL = 'get-alphaalerts-stock-groups/';
export const SAVE_ALPHAALERTS_STOCK_GROUPS_URL = 'save-alphaalerts-stock-groups/';
export const GET_MY_ALERTS_URL = 'alert/my-alerts/v2/';
export const GET_MY_NOTIFICATIONS_URL = 'notifications/my-notifications/';

// Superstar investors
export const GET_SUPERSTAR_LIST = 'getSuperStarIndexV2/';
export const SUPERSTAR_PORTFOLIO_URL = 'superStarPortfolio/';
export const SUPERSTAR_BB_DEALS_URL = 'superstar/bulk-block-deals/';
export const SUPERSTAR_IT_SAST_DEALS_URL = 'superstar/insider-trading-sast/';
export const HOLDING_LOOKUP_URL = 'holding-lookup/';
export const HOLDING_LOOKUP_GLOBAL_URL = 'equity/holding-owner-lookup';

// Portfolios
export const GET_PORTFOLIO_LIST_URL = 'portfolio/list/';
export const ADD_PORTFOLIO_URL = 'portfolio/add/';
export const EDIT_PORTFOLIO_URL = 'portfolio/edit/';
export const DELETE_PORTFOLIO_URL = 'portfolio/delete/';
export const PORTFOLIO_ADD_HOLDING_URL = 'portfolio/addHolding/';
export const PORTFOLIO_HOLDINGS_URL_V2 = 'portfolio/holdings/v2/';
export const PORTFOLIO_HOLDINGS_LIST_URL = 'portfolio/holdings/list/';
export const PORTFOLIO_HOLDINGS_SELLFIFO_FORM_URL = 'portfolio/sellFIFO/details/';
export const PORTFOLIO_HOLDINGS_SELLFIFO_URL = 'portfolio/sellFIFO/';
export const PORTFOLIO_HOLDINGS_SELL_URL = 'portfolio/sellHolding/';
export const PORTFOLIO_HOLDINGS_EDIT_URL = 'portfolio/editHolding/';
export const PORTFOLIO_HOLDINGS_DELETE_URL = 'portfolio/holding/delete/';
export const PORTFOLIO_TRANSACTIONS_URL = 'portfolio/transactions/';
export const EDIT_TRANSACTION_URL = 'portfolio/editTransaction/';
export const DELETE_TRANSACTIONS_URL = 'portfolio/transaction/delete/';
export const PORTFOLIO_ANALYSER_URL = 'portfolio/analyser/v2/';
export const PORTFOLIO_DOWNLOAD_URL = 'portfolio/portfolio-download/';
export const PORTFOLIO_REPORT_WEBVIEW = 'portfolio-report-loader/';
export const PORTFOLIO_REPORT_PDF_DOWNLOAD = 'portfolio/download-pdf-report/';
export const PORTFOLIO_IMPORT_BROKER_URL = 'mapp/webview/portfolio/import-portfolio/via-broker/';
export const PORTFOLIO_IMPORT_EXCEL_URL = 'mapp/webview/portfolio/import-portfolio/via-excel/';

// Watchlists
export const GET_ALL_WATCHLIST_WITH_COUNT_URL = 'watchlist/display/with-count/';
export const GET_ACTIVE_WATCHLIST_URL = 'watchlist/fetchactive/';
export const CREATE_WATCHLIST_URL = 'watchlist/add/';
export const PUSH_TO_WATCHLIST_URL = 'watchlist/push/';
export const POP_FROM_WATCHLIST_URL = 'watchlist/pop/';
export const WATCHLIST_STOCK_LIST_URL = 'watchlist/tabledata/global/';
export const WATCHLIST_EDIT_URL = 'watchlist/edit/';
export const WATCHLIST_DELETE_URL = 'watchlist/delete/';

// Mutual funds
export const MF_HOME_SCREEN_API_URL = 'mutual-fund/home-screen/';
export const MF_DETAILS_API_URL = 'mutual-fund/overview/';
export const MF_CHART_API_URL = 'mutual-fund/getMFEoD/';
export const MF_HOLDINGS_API_URL = 'mutual-fund/holdings/';
export const MF_MORE_FROM_AMC_API_URL = 'mutual-fund/amc-funds-data/';
export const MF_SIMILAR_FUND = 'mutual-fund/similar-fund/';
export const MF_SCREENER_CATEGORIES_API_URL = 'mutual-fund/categories/';
export const MF_SCREENER_CATEGORIES_LIST_API_URL = 'mutual-fund/screen/';
