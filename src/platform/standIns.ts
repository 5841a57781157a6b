// Types only: the compiler fails here when a browser stand-in drifts from its phone module.
type StandIn<Phone, _Browser extends Phone> = true;

export type StandIns = [
  StandIn<typeof import('./analytics'), typeof import('./analytics.web')>,
  StandIn<typeof import('./backHandler'), typeof import('./backHandler.web')>,
  StandIn<typeof import('./connectivity'), typeof import('./connectivity.web')>,
  StandIn<typeof import('./cookies'), typeof import('./cookies.web')>,
  StandIn<typeof import('./crash'), typeof import('./crash.web')>,
  StandIn<typeof import('./datePicker'), typeof import('./datePicker.web')>,
  StandIn<typeof import('./device'), typeof import('./device.web')>,
  StandIn<typeof import('./download'), typeof import('./download.web')>,
  StandIn<typeof import('./keyValue'), typeof import('./keyValue.web')>,
  StandIn<typeof import('./links'), typeof import('./links.web')>,
  StandIn<typeof import('./listContent'), typeof import('./listContent.web')>,
  StandIn<typeof import('./notifications'), typeof import('./notifications.web')>,
  StandIn<typeof import('./orientation'), typeof import('./orientation.web')>,
  StandIn<typeof import('./pager'), typeof import('./pager.web')>,
  StandIn<typeof import('./pdfView'), typeof import('./pdfView.web')>,
  StandIn<typeof import('./push'), typeof import('./push.web')>,
  StandIn<typeof import('./remoteConfig'), typeof import('./remoteConfig.web')>,
  StandIn<typeof import('./restart'), typeof import('./restart.web')>,
  StandIn<typeof import('./screen'), typeof import('./screen.web')>,
  StandIn<typeof import('./secureStore'), typeof import('./secureStore.web')>,
  StandIn<typeof import('./signIn'), typeof import('./signIn.web')>,
  StandIn<typeof import('./statusBar'), typeof import('./statusBar.web')>,
  StandIn<typeof import('./update'), typeof import('./update.web')>,
  StandIn<typeof import('./webView'), typeof import('./webView.web')>,
];
