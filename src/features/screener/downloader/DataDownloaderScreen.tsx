/*
 * Lets the user pick stock universes and parameter lists and downloads their figures as a file. A
 * loader fetches the options, and its answer either preselects entries or carries the present
 * choice over to the new options. `choice` is the one state behind both dropdowns and the picker:
 * `select` changes it at each tap, and `saveFile` turns it into the request. The route's params
 * are taken once, at the first render. Picking works without signing in; the download asks for it.
 */
import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { GET_METHOD } from '@/core/constants';
import { countryCurrencyConfig } from '@/core/country';
import { dateStringFromObj } from '@/core/format';
import { Loader, OnceOnly, useLoader, useLoadState } from '@/core/load';
import { slugify } from '@/core/slugify';
import { hp, newColors, themed, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { countListEdits } from '@/core/userLists';
import { requestStoragePermission } from '@/platform/download';
import { BaseComponent, fileOpener, type ScreenHost, SVFileDownload } from '@/ui/host';
import { useSession } from '@/ui/host/session';
import { SheetButton } from '@/ui/host/sheets/controls';
import {
  LoadScroll,
  type ScrollEvent,
  Toast,
  type ToastHandle,
  Toolbar,
  type ToolbarNavigation,
} from '@/ui/widgets';
import type { StockGroupSelection } from '../types';
import { ScreenerStockGroupAndFilter } from '../universe/ScreenerStockGroupAndFilter';
import {
  type Choice,
  type Chosen,
  type DropdownType,
  findParameterList,
  NOTHING,
  preselect,
  renewChoice,
  setsOf,
  toggle,
} from './choice';
import {
  type DataDownloaderOptions,
  type DataDownloaderParams,
  getStockGroupAndParameterListApi,
  pathsOf,
  toCatalog,
} from './options';
import { type ChosenEntry, StockGroupDropdown } from './StockGroupDropdown';

interface Props {
  /**
   * `addListener` may be missing, and then the list is not renewed on focus. Where it exists, the
   * function it returns serves as the effect's cleanup.
   */
  navigation: RouteOpener &
    ToolbarNavigation & { addListener?: (event: 'focus', listener: () => void) => () => void };
  route: { params?: DataDownloaderParams };
  /** Set where the screen is a tab of another one. */
  isScreen?: boolean;
  /**
   * Hides the screen when `false`; left out, it counts as selected.
   */
  isSelected?: boolean;
  /**
   * Used where the route's params give no limit of their own.
   */
  stockGroupLimit?: number;
  toolbarStateHandler?: (event: ScrollEvent) => void;
}

const DATA_DOWNLOADER_DROPDOWN_TYPES = {
  STOCK_GROUP: {
    title: 'Select Stock Universe :',
    placeholderText: 'Choose Watchlist/Portfolio etc',
    labels: [
      { text: () => 'Select 1 stock universe' },
      { text: ({ len }: { len: number }) => `${len}/3 Stock Universe selected` },
    ],
    headerTitle: 'Stock Universes',
  },
  PARAMETER_LIST: {
    title: 'Select Parameter List :',
    placeholderText: 'Choose Prebuilt/Your Parameters',
    labels: [
      { text: () => 'Select at least 1 parameter' },
      { text: ({ len }: { len: number }) => `${len}/3 Parameter list selected.` },
    ],
    headerTitle: 'Parameter List',
  },
} as const;

/**
 * Sets the order of the dropdowns. The same keys index `choice`, `limits` and `defaults`, so a new
 * kind needs an entry in each.
 */
const KINDS = Object.keys(DATA_DOWNLOADER_DROPDOWN_TYPES) as DropdownType[];

const NO_OPTIONS: DataDownloaderOptions = {};

/**
 * The largest signed 32-bit number, 2147483647, which is nearly 25 days in milliseconds. In effect
 * the "Downloading..." toast stays until `end` shows another text in its place.
 */
const FOR_GOOD_MS = 2 ** 31 - 1;
const FAILURE_MS = 3000;

const valuesOf = (chosen: Chosen) => Object.values(chosen).map(({ value }) => value);

/** After the day and the universe. */
function fileNameFor(universes: Chosen): string {
  // One universe named "Indus 50" puts its slug behind the day. Two universes, or the single one
  // called "All" in whatever case, give `multigroup`.
  const names = Object.values(universes).map(({ name = '' }) => name);
  const isOne = names.length === 1 && names[0].toLowerCase() !== 'all';
  return `${dateStringFromObj(new Date())}-${isOne ? slugify(names[0]) : 'multigroup'}`;
}

/** Takes figures of any stocks home as a spreadsheet. */
export default function DataDownloaderScreen(props: Props) {
  const { navigation, isScreen, isSelected, toolbarStateHandler } = props;
  // There is no setter, so params that change later are ignored and the limits, the request and
  // the preselection keep to the same values.
  const [params] = useState<DataDownloaderParams>(props.route.params ?? {});
  const { screenerId, noStockGroupOptions: isFixed = false, key } = params;
  // `??` passes over missing values only, so a limit of 0 from the route would hold.
  const limits: Record<DropdownType, number> = {
    STOCK_GROUP: params.stockGroupLimit ?? props.stockGroupLimit ?? 1,
    PARAMETER_LIST: params.parameterLimit ?? 3,
  };
  const { baseURL, appToken, userState } = useSession();
  const host = useRef<ScreenHost>(null);
  const toast = useRef<ToastHandle>(null);
  // A new object is built at each render, but the ref keeps the first, so the lock survives
  // redraws.
  const once = useRef(new OnceOnly()).current;
  const [choice, setChoice] = useState<Choice>(NOTHING);
  // The country and options of the previous answer, kept for comparison with the next. It is a ref
  // because a change needs no redraw.
  const last = useRef<{ countryCode: string; options: DataDownloaderOptions }>(undefined);
  const [openKind, setOpenKind] = useState<DropdownType>('STOCK_GROUP');
  const [isOpen, setOpen] = useState(false);
  const [isBusy, setBusy] = useState(false);

  const loader = useLoader(
    () =>
      new Loader<void, DataDownloaderOptions>({
        changes: countListEdits,
        // Passed as a function because the ref is still empty when the loader is made.
        host: () => host.current,
        onAnswer: (options) => {
          const { countryCode } = countryCurrencyConfig;
          const before = last.current;
          // `before` has to be read ahead of this line, since `renewChoice` needs the old options
          // next to the new ones.
          last.current = { countryCode, options };
          // A refresh and a sign-in leave what can still be chosen; another country has other universes.
          const isKnown = before?.countryCode === countryCode;
          // The updater gets the choice as it is when the answer is applied, so picks made during
          // a refresh are taken into account. The first answer has no `before` and goes to
          // `preselect`.
          setChoice((now) =>
            isKnown ? renewChoice(now, before.options, options) : preselect(options, params),
          );
        },
        // Takes the addresses and tokens from the session it is handed, not from the render that
        // made the loader. The id is encoded so that a character such as `&` can't split the
        // query: `a&b` becomes `a%26b`.
        request: ({ session, handler, answer, fail }) =>
          getStockGroupAndParameterListApi({
            baseURL: session.baseURL,
            appToken: session.appToken,
            token: session.userToken,
            query: screenerId ? `?screenId=${encodeURIComponent(screenerId)}` : '',
            key,
            ref: handler,
            cb: answer,
            onFailure: fail,
          }),
      }),
  );
  useEffect(() => loader.load(), [loader]);
  // A universe that was deleted elsewhere would give a file without stocks.
  useEffect(
    () =>
      navigation.addListener?.('focus', () => {
        // Coming back to the screen asks the server again only if the loader counts its answer as
        // old.
        if (loader.isOld) loader.renew();
      }),
    [navigation, loader],
  );
  // The last hook of the component. The early return for a hidden tab has to stay below it, as
  // React needs the same hooks in the same order at each render.
  const { value: options = NO_OPTIONS, running } = useLoadState(loader);

  const select = (selection: StockGroupSelection) => {
    // The dropdowns and the picker share this handler; the selection's `key` tells which of the
    // two lists it belongs to.
    const kind = selection.key as DropdownType;
    if (isFixed && kind === 'STOCK_GROUP') {
      toast.current?.show("You can't remove the stock universe");
      return;
    }
    setChoice((now) => ({ ...now, [kind]: toggle(now[kind], selection, limits[kind]) }));
  };

  const openPicker = (kind: DropdownType) => {
    if (isFixed && kind === 'STOCK_GROUP') {
      toast.current?.show("You can't change the stock universe");
      return;
    }
    // Asks for new options as the picker opens, so that it doesn't go on offering an outdated
    // list.
    if (loader.isOld) loader.renew();
    setOpenKind(kind);
    setOpen(true);
  };

  const saveFile = async () => {
    if (!userState.isLoggedIn) {
      host.current?.showLogin();
      return;
    }
    // Taken before the first `await`: the button is disabled only after the permission is settled,
    // so a second tap could start another download. From here on each way out has to release it;
    // the early return does so itself, the callbacks through `end`.
    if (!once.take()) return;
    // A request for permission that fails is treated like a refusal.
    const isAllowed = await requestStoragePermission().catch(() => false);
    const hasUniverse = Object.keys(choice.STOCK_GROUP).length > 0;
    if (!isAllowed || !hasUniverse) {
      once.release();
      toast.current?.show(
        isAllowed ? 'Select at least 1 stock universe' : 'Please allow files and media access.',
      );
      return;
    }
    setBusy(true);
    toast.current?.show('Downloading...', FOR_GOOD_MS);
    // Ends a download, whether it worked or not: frees the lock, enables the button and replaces
    // the lasting toast.
    const end = (text: string, ms?: number) => {
      once.release();
      setBusy(false);
      toast.current?.show(text, ms);
    };
    const open = fileOpener();
    // The outcome arrives in the two callbacks, so the promise isn't awaited. Without a
    // `screenerId` the spread adds nothing and the request has no `screenId` field.
    void SVFileDownload(
      `${baseURL}${pathsOf(key).file}`,
      GET_METHOD,
      {
        ...(screenerId && { screenId: screenerId }),
        param_group: valuesOf(choice.PARAMETER_LIST),
        stock_group: valuesOf(choice.STOCK_GROUP),
      },
      appToken,
      userState.token,
      ({ data }) => {
        end('File Downloaded');
        open(data);
      },
      (error) => end(error instanceof Error ? error.message : String(error), FAILURE_MS),
      undefined,
      fileNameFor(choice.STOCK_GROUP),
    );
  };

  // A tab that is not shown draws nothing.
  if (isSelected === false) return null;

  // The default universe comes with the route, while the parameter list is looked up in the loaded
  // options by the screener's id.
  const defaults = {
    STOCK_GROUP: params.defaultStockGroup,
    PARAMETER_LIST: findParameterList(options, screenerId),
  };
  // One picker serves both lists, and `openKind` decides which. Applying merely closes it, because
  // each tap has already changed `choice`. Reset empties the open list alone; a fixed universe is
  // out of its reach, as `openPicker` refuses to open it. DOWNLOAD is disabled during a renewal
  // because the answer may still change the choice.
  return (
    <BaseComponent ref={host} navigation={navigation}>
      {!isScreen && (
        <Toolbar
          title={params.toolbarTitle ?? 'Data Downloader'}
          backButton
          hideBottomBorder
          navigation={navigation}
        />
      )}
      <LoadScroll loader={loader} onScroll={toolbarStateHandler} underMenu={isScreen}>
        {() => (
          <View style={styles().form}>
            {KINDS.map((kind) => (
              <StockGroupDropdown
                key={kind}
                {...DATA_DOWNLOADER_DROPDOWN_TYPES[kind]}
                selectedOptions={choice[kind] as Record<string, ChosenEntry>}
                selectedDropdownType={kind}
                onSelect={select}
                onClickDropdown={() => openPicker(kind)}
              />
            ))}
            <SheetButton
              label="DOWNLOAD"
              isDisabled={isBusy || running === 'renew'}
              onPress={saveFile}
            />
          </View>
        )}
      </LoadScroll>
      <ScreenerStockGroupAndFilter
        isVisible={isOpen}
        toggle={() => setOpen(false)}
        hideOptionPill
        disabledApiCall
        isDataDownload
        title={DATA_DOWNLOADER_DROPDOWN_TYPES[openKind].headerTitle}
        selectedDropdownType={openKind}
        optionLimit={limits[openKind]}
        {...toCatalog(setsOf(options)[openKind])}
        screenerTabStockGroupsList={Object.values(choice[openKind])}
        defaultOptions={defaults[openKind]}
        noStockGroupOptions={isFixed}
        screenerId={screenerId}
        onSelectHandler={select}
        applyHandler={() => setOpen(false)}
        resetHandler={() => setChoice((now) => ({ ...now, [openKind]: {} }))}
        navigation={navigation}
      />
      <Toast ref={toast} offset={hp(Platform.OS === 'ios' ? 18 : 12)} />
    </BaseComponent>
  );
}

/**
 * The thick top border draws a grey band between the form and what stands above it.
 */
const styles = themed(() =>
  StyleSheet.create({
    form: {
      gap: hp(3),
      padding: wp(4.27),
      borderTopWidth: hp(1),
      borderTopColor: newColors.GREYSCALE_40,
      backgroundColor: newColors.GREYSCALE_0,
    },
  }),
);
