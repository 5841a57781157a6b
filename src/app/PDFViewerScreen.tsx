import { createRef, PureComponent } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { connection } from '@/core/connection';
import { GET_METHOD, METHOD_GET_HOSTNAME, ToolbarStates } from '@/core/constants';
import { getCountryConfigByCode } from '@/core/country';
import { currentAsker, isSameAsker, NETWORK_FAILED } from '@/core/load';
import { isOwnUrl } from '@/core/ownHost';
import { clearLateCookie, fetcher, replaceDomainWithTestURL } from '@/core/request';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { icons, newColors, themed } from '@/core/theme';
import { addQueryStringComponentToUrl } from '@/core/utils';
import { device, os } from '@/platform/device';
import {
  downloadFile,
  hasStoragePermission,
  openDocument,
  requestStoragePermission,
} from '@/platform/download';
import { PdfView } from '@/platform/pdfView';
import { Tappable } from '@/platform/tappable';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import { fileNameOf, fileStamp } from '@/ui/host/web/fileNames';
import {
  EmptyView,
  LoadFailureView,
  LoadingView,
  SVRBSheet,
  Toast,
  type ToastHandle,
  Toolbar,
} from '@/ui/widgets';

export interface PdfViewerRouteParams {
  /** The document, or an address of the server that names it. */
  url?: string | null;
  title?: string;
  showDownload?: boolean | null;
}

interface Props extends SessionProps {
  navigation: { goBack(): void };
  route: { params?: PdfViewerRouteParams };
  PDFRequestHeaders: Record<string, string>;
  storagePath: { path?: string };
}

interface State {
  originalPdfUrl: string | null;
  /** The document's address is known, or it is known that there is none. */
  isPdfUrlResolved: boolean;
  /** The server has no such document, or could not be reached or answer. */
  failure: 'missing' | 'lost' | undefined;
  requestHeaders: Record<string, string> | null;
  isDownloadBtnDisabled: boolean;
}

/** One document under a toolbar that saves it to the phone. */
class PDFViewerScreen extends PureComponent<Props, State> {
  private readonly PDF_URL = this.props.route.params?.url ?? '';
  private readonly baseRef = createRef<ScreenHost>();
  private toastRef: ToastHandle = new SVRBSheet();
  private isOpen = false;
  private endFollowing?: () => void;

  override state: State = {
    originalPdfUrl: this.PDF_URL || null,
    isPdfUrlResolved: false,
    failure: undefined,
    requestHeaders: null,
    isDownloadBtnDisabled: false,
  };

  override componentDidMount() {
    this.isOpen = true;
    void this.getRequestHeaders();
    this.resolveUrl();
    this.endFollowing = connection.subscribe((isConnected) => {
      if (this.state.failure !== 'lost') return;
      if (isConnected) this.retry();
      else this.forceUpdate();
    });
  }

  override componentWillUnmount() {
    this.isOpen = false;
    this.endFollowing?.();
  }

  /** Answers of the server and of the phone may come after the screen has closed. */
  private update(state: Partial<State>) {
    if (this.isOpen) this.setState(state as State);
  }

  private resolveUrl() {
    // Only our own server is asked, with the user's tokens; any other address is the document's.
    if (!this.PDF_URL || this.PDF_URL.includes('.pdf') || !isOwnUrl(this.PDF_URL)) {
      this.setState({ isPdfUrlResolved: true });
      return;
    }
    if (!connection.isConnected) {
      this.setState({ isPdfUrlResolved: true, failure: 'lost' });
      return;
    }
    let failure: State['failure'] = 'missing';
    const address = this.PDF_URL.includes('source=ziviza')
      ? this.PDF_URL
      : addQueryStringComponentToUrl(this.PDF_URL, 'source=ziviza');
    fetcher<{ url?: string } | null>(
      address,
      GET_METHOD,
      null,
      this.baseRef.current,
      this.props.appToken,
      this.props.userState.token,
      ({ body }) => this.update({ originalPdfUrl: body?.url || null, isPdfUrlResolved: true }),
      (_message, status = 0) =>
        this.update({ isPdfUrlResolved: true, failure: status >= 500 ? 'lost' : failure }),
      false,
      null,
      {
        onRedirect: (url) => this.update({ originalPdfUrl: url, isPdfUrlResolved: true }),
        onNoAnswer: () => {
          failure = 'lost';
        },
      },
    );
  }

  private retry = () => {
    this.setState({
      originalPdfUrl: this.PDF_URL || null,
      isPdfUrlResolved: false,
      failure: undefined,
    });
    this.resolveUrl();
  };

  async getRequestHeaders() {
    const userAgent = await device.userAgent().catch(() => '');
    this.update({
      requestHeaders: {
        ...(userAgent ? { 'User-Agent': userAgent } : {}),
        ...this.props.PDFRequestHeaders,
      },
    });
  }

  setPdfError = (isLost: boolean) => this.update({ failure: isLost ? 'lost' : 'missing' });

  savePDFFile = async () => {
    const url = this.state.originalPdfUrl;
    if (!url) return;
    const isAllowed =
      (await hasStoragePermission()) || (await requestStoragePermission().catch(() => false));
    if (!isAllowed) {
      this.toastRef.show('Please allow files and media access.');
      return;
    }
    this.update({ isDownloadBtnDisabled: true });
    this.toastRef.show('Downloading...');

    const countryCode = this.props.countryCode || 'IND';
    const { siteurl } = getCountryConfigByCode(countryCode);
    const asker = currentAsker();
    const clearLate = clearLateCookie(asker.userToken);
    const named = url.endsWith('.pdf') ? fileNameOf(url) : '';
    try {
      const { data } = await downloadFile({
        url: replaceDomainWithTestURL(siteurl ? url.replace(METHOD_GET_HOSTNAME, siteurl) : url),
        headers: { countryCode },
        fileName: named || `File_${fileStamp()}.pdf`,
        mimeType: 'application/pdf',
        androidFolder: this.props.storagePath.path,
      }).finally(clearLate);
      // Not in front of who has signed in since.
      if (isSameAsker(asker, currentAsker())) await openDocument(data);
    } catch {
      this.toastRef.show('Please try again');
    }
    this.update({ isDownloadBtnDisabled: false });
  };

  private setToast = (toast: ToastHandle | null) => {
    this.toastRef = toast ?? new SVRBSheet();
  };

  private renderDownload() {
    const { isPdfUrlResolved, isDownloadBtnDisabled } = this.state;
    const isDisabled = !isPdfUrlResolved || isDownloadBtnDisabled;
    return (
      <Tappable
        onPress={this.savePDFFile}
        disabled={isDisabled}
        hitSlop={12}
        accessibilityRole="button"
        accessibilityLabel="Download"
        accessibilityHint="To Download the selected PDF"
      >
        <Image
          source={icons.downloadWhite}
          style={[styles().download, isDisabled && styles().disabled]}
          resizeMode="contain"
        />
      </Tappable>
    );
  }

  private renderDocument() {
    const { originalPdfUrl, isPdfUrlResolved, failure, requestHeaders } = this.state;
    if (!isPdfUrlResolved) return null;
    if (failure === 'lost') {
      const why = connection.isConnected ? 'refused' : 'offline';
      const reason = { during: 'load', why, message: NETWORK_FAILED } as const;
      return <LoadFailureView failure={reason} onRetry={this.retry} />;
    }
    if (failure || !originalPdfUrl) {
      return <EmptyView heading="File Not Found" message="" />;
    }
    if (!requestHeaders) return null;
    return (
      <PdfView
        url={originalPdfUrl}
        headers={requestHeaders}
        renderLoading={() => <LoadingView />}
        onError={this.setPdfError}
      />
    );
  }

  override render() {
    const { title, showDownload } = this.props.route.params ?? {};
    const { originalPdfUrl, isPdfUrlResolved, failure } = this.state;
    const hasDownload = showDownload !== false && !failure && originalPdfUrl !== null;
    return (
      <View style={styles().screen}>
        <Toolbar
          title={title ?? ''}
          backButton
          navigation={this.props.navigation}
          toolbarState={ToolbarStates.WITH_SHORT_TITLE}
        >
          {hasDownload && this.renderDownload()}
        </Toolbar>
        <View style={styles().document}>{this.renderDocument()}</View>
        <Toast ref={this.setToast} position="bottom" />
        {!isPdfUrlResolved && <LoadingView />}
        <BaseComponent ref={this.baseRef} styles={styles().host} refreshScreen={this.retry} />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    document: { flex: 1 },
    download: { width: 22, height: 22, tintColor: newColors.ACCENT_BLUE },
    disabled: { opacity: 0.4 },
    host: {
      ...StyleSheet.absoluteFill,
      backgroundColor: 'transparent',
      pointerEvents: 'box-none',
    },
  }),
);

const NOTHING = {};

const mapState = (state: RootState) => ({
  ...mapSession(state),
  PDFRequestHeaders: state.app.firebase.PDFRequestHeaders?.[os] ?? NOTHING,
  storagePath: state.app.firebase.storagePath ?? NOTHING,
});

export default connect(mapState)(PDFViewerScreen);
