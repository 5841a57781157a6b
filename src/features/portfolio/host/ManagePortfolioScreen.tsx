/*
 * Lists the user's portfolios and lets them be edited, deleted or, when there are none, created.
 * The list is drawn from the redux store, while the loader fetches it and puts its answer there.
 * Pressing a row's button sets what is being edited and opens one shared bottom sheet, whose
 * content is a delete question or an edit form. When the server has taken a change, the reply
 * closes the sheet, shows the message and patches the stored list in place, without another fetch.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { LOGIN_SIGNUP, POST_METHOD } from '@/core/constants';
import { Loader, OnceOnly, sendChange, useLoader } from '@/core/load';
import {
  DELETE_PORTFOLIO_URL,
  EDIT_PORTFOLIO_URL,
  GET_PORTFOLIO_LIST_URL,
} from '@/core/request/endpoints';
import { listOf } from '@/core/request/service';
import type { FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
import { type RootState, store } from '@/core/store';
import { updatePortfolio } from '@/core/store/actions';
import { LOAD_PORTFOLIO } from '@/core/store/types';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { trades } from '@/core/trades';
import type { CountryScreenConfig, PortfolioEntry } from '@/core/types';
import { followPortfolioTitle } from '@/core/userLists';
import { Tappable } from '@/platform/tappable';
import {
  CreatePortfolioModal,
  DeleteOnce,
  type HostedTabProps,
  StockAddBottomSheet,
} from '@/ui/host';
import { useLatest, useSession } from '@/ui/host/session';
import type { CreatePortfolioModalHandle } from '@/ui/host/sheets/CreatePortfolioModal';
import { SheetButton, TextField } from '@/ui/host/sheets/controls';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { EmptyView, LoadScroll, SVCheckbox, Toast, type ToastHandle } from '@/ui/widgets';

interface Props extends HostedTabProps {
  countryConfig?: CountryScreenConfig;
}

/**
 * One value decides the sheet's title, height and content. It isn't cleared on closing; the next
 * press of a row's button replaces it.
 */
interface Editing {
  action: 'edit' | 'delete';
  portfolio: PortfolioEntry;
}

const TOAST_MS = 3000;
/**
 * A limit for typing, not a check on saving. A title already longer raises it to its own length:
 * 40 characters may stay 40, while one of 10 may grow to 32.
 */
const MAX_TITLE = 32;

const DELETE_QUESTION =
  'Are you sure you want to delete all holdings and transactions in this Portfolio account. This action cannot be reversed';

/**
 * Reads the store at the moment of the call, unlike the list from useSelector, which a callback
 * holds as it was when drawn.
 */
const storedPortfolios = () => store.getState().portfolio.portfolio;

/**
 * Entries are tuples, so position carries the meaning: 0 is the id, 1 the name, 2 the description,
 * 3 the bonus adjustment. Both the delete and the edit request get their fields from here.
 */
const toFields = ([portfolioId, name, description, autoAdjustBonus]: PortfolioEntry) => ({
  portfolioId,
  name,
  description,
  autoAdjustBonus,
});

/** The user's portfolios: renamed, deleted, and the first one made here. */
export function ManagePortfolioScreen(props: Props) {
  const { ref, isSelected, countryConfig, toolbarStateHandler } = props;
  const { isGuestUser } = useSession().userState;
  // Those of the store: another screen may have made one.
  const portfolios = useSelector((state: RootState) => state.portfolio.portfolio) ?? [];
  const dispatch = useDispatch();
  const latest = useLatest(props);
  const toast = useRef<ToastHandle>(null);
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  const createPortfolio = useRef<CreatePortfolioModalHandle>(null);
  const [editing, setEditing] = useState<Editing>();
  // Counts the openings of the sheet. As the key of its content it gives every opening a fresh
  // form, even for the same portfolio twice, and it lets a late reply tell whether the sheet is
  // still its own.
  const [opening, setOpening] = useState(0);
  const latestOpening = useLatest(opening);

  const loader: Loader<void, PortfolioEntry[]> = useLoader(
    () =>
      new Loader<void, PortfolioEntry[]>({
        // Shows a list the store already has without waiting for the server. A known but empty
        // list gives undefined, just as an unknown one does.
        initial: () => {
          const { isKnown, portfolio } = store.getState().portfolio;
          return isKnown && portfolio?.length ? portfolio : undefined;
        },
        request: ({ server }) =>
          server<{ portfolioList?: PortfolioEntry[] } | null>(
            { path: GET_PORTFOLIO_LIST_URL, method: POST_METHOD },
            ({ body }) => listOf(body?.portfolioList),
          ),
        // Goes through latest because the loader outlives the render that made it, and the props
        // captured then may hold an earlier baseRef.
        host: () => latest.current.baseRef,
        changes: () => store.getState().portfolio.edits ?? 0,
        // An answer that has become old is not dispatched, as it would overwrite the newer list in
        // the store; it is asked for again instead.
        onAnswer: (list) => {
          // One may have been made elsewhere since.
          if (loader.isOld) loader.renew();
          else dispatch({ type: LOAD_PORTFOLIO, payload: list });
        },
        subject: 'portfolioNames',
      }),
  );

  // Does nothing for a guest, who has no portfolios to ask for. The modal that creates a portfolio
  // calls it too, to fetch the list with the new entry.
  const getData = () => {
    if (!isGuestUser) loader.load();
  };
  useImperativeHandle(ref, () => ({ getData }));
  // Who has looked here as a guest may have signed in elsewhere since.
  useEffect(() => {
    // Signing in changes isGuestUser and so runs this again. An empty array is truthy in
    // JavaScript, so a user known to have no portfolios doesn't cause a new request here.
    if (isSelected && !isGuestUser && !loader.value) loader.load();
  }, [isSelected, isGuestUser, loader]);

  // The early returns stand below all hooks: React needs the same hooks in the same order on each
  // render, whether the tab is selected or not.
  if (!isSelected) return null;
  if (isGuestUser) return <EmptyView {...NO_PORTFOLIOS} heading={LOGIN_SIGNUP} />;

  const open = (action: Editing['action'], portfolio: PortfolioEntry) => {
    // The content is set before the sheet opens, and the count goes up with it, so both land in
    // the same redraw.
    setEditing({ action, portfolio });
    setOpening((before) => before + 1);
    sheet.current?.RBSheet.open();
  };
  /** Unless the user has opened it for something else meanwhile. */
  const close = () => {
    // Compares the opening this function was drawn with to the present one. Say a delete is sent
    // in opening 1, and the user then opens an edit as opening 2: the late reply finds 2 against 1
    // and leaves the sheet alone.
    if (latestOpening.current === opening) sheet.current?.closeDialog();
  };
  const tell = (text: string) => toast.current?.show(text, TOAST_MS);

  /** The list has what came in the portfolio's place as soon as the message tells of it. */
  const onDone = ({ head }: ResponseEnvelope<unknown>, successor: PortfolioEntry[]) => {
    // This runs as the callback of the opening that sent the request, so the portfolio it reads
    // below is the one that was sent, even if the user has since turned to another.
    close();
    tell(head.statusDescription ?? '');
    // Taken from the store now, not from the drawn list, so that entries which came or went while
    // the request was under way are kept as they are.
    const list = storedPortfolios() ?? [];
    const old = editing?.portfolio;
    // After a deletion the successor list is empty, so the new title passed on is undefined; after
    // an edit it is the changed title.
    if (old) followPortfolioTitle(old, successor[0]?.[1]);
    // Replaces the entry by its id and keeps the order. With ids 5, 7 and 9, deleting 7 puts
    // nothing in its place and leaves 5 and 9; editing 7 puts the changed entry between them.
    dispatch(
      updatePortfolio(list.flatMap((entry) => (entry[0] === old?.[0] ? successor : [entry]))),
    );
  };

  return (
    <View style={styles().screen}>
      <LoadScroll
        loader={loader}
        underMenu
        onScroll={toolbarStateHandler}
        isEmpty={() => portfolios.length === 0}
        empty={{
          ...NO_PORTFOLIOS,
          heading: 'Keep an Eye Open!',
          button: 'Create a Portfolio',
          onButtonPress: () => createPortfolio.current?.open(),
        }}
      >
        {() =>
          portfolios.map((portfolio) => (
            <PortfolioRow key={portfolio[0]} portfolio={portfolio} onPress={open} />
          ))
        }
      </LoadScroll>
      <StockAddBottomSheet
        ref={sheet}
        coverScreen
        actionText={
          editing?.action === 'delete'
            ? `Delete Portfolio - ${editing.portfolio[1]}`
            : 'Edit Portfolio'
        }
        modalMainView={editing?.action === 'delete' ? styles().deleteSheet : styles().editSheet}
      >
        {editing?.action === 'delete' && (
          <DeleteOnce
            key={opening}
            isTrade
            deletingWhat="Portfolio"
            question={DELETE_QUESTION}
            path={DELETE_PORTFOLIO_URL}
            fields={toFields(editing.portfolio)}
            subject="portfolioNames"
            handler={props.baseRef}
            onCancel={close}
            onDone={(reply) => onDone(reply, [])}
            onFailure={close}
          />
        )}
        {editing?.action === 'edit' && (
          <EditForm
            key={opening}
            portfolio={editing.portfolio}
            adjustText={countryConfig?.PORTFOLIO_MODAL_TEXT}
            handler={props.baseRef}
            onDone={onDone}
            onFailure={close}
            onMistake={(text) => sheet.current?.showToast(text, TOAST_MS)}
          />
        )}
      </StockAddBottomSheet>
      <CreatePortfolioModal
        ref={createPortfolio}
        countryConfig={countryConfig}
        coverScreen
        onUpdate={getData}
      />
      <Toast ref={toast} position="bottom" offset={180} />
    </View>
  );
}

/**
 * Shared by the guest's view and the empty list, which each add their own heading. It may stand
 * below the component because it is read only on rendering, after the module has run.
 */
const NO_PORTFOLIOS = {
  imageSrc: require('@/assets/icons/closed-eye-grey.png'),
  message: 'Create and add stocks to your portfolios and stay constantly updated about them',
};

interface PortfolioRowProps {
  portfolio: PortfolioEntry;
  onPress: (action: Editing['action'], portfolio: PortfolioEntry) => void;
}

function PortfolioRow({ portfolio, onPress }: PortfolioRowProps) {
  // String() makes slice work even for a title that isn't a string. The first two characters go
  // into the box, so "Retirement" shows "Re".
  const name = String(portfolio[1]);
  return (
    <View style={styles().row}>
      <View style={styles().box}>
        <Text style={styles().initials}>{name.slice(0, 2)}</Text>
      </View>
      <Text style={styles().name}>{name}</Text>
      <Action
        label={`Edit ${name}`}
        icon={icons.pencil}
        onPress={() => onPress('edit', portfolio)}
      />
      <Action
        label={`Delete ${name}`}
        icon={require('@/assets/icons/delete.png')}
        onPress={() => onPress('delete', portfolio)}
      />
    </View>
  );
}

interface ActionProps {
  label: string;
  icon: ImageSourcePropType;
  onPress: () => void;
}

const Action = ({ label, icon, onPress }: ActionProps) => (
  <Tappable
    style={({ pressed }) => [styles().action, pressed && styles().pressed]}
    accessibilityRole="button"
    accessibilityLabel={label}
    onPress={onPress}
  >
    <Image source={icon} style={styles().icon} />
  </Tappable>
);

interface EditFormProps {
  portfolio: PortfolioEntry;
  /** What the check box promises. */
  adjustText?: string;
  handler: FetchErrorHandler | null;
  onDone: (reply: ResponseEnvelope<unknown>, successor: PortfolioEntry[]) => void;
  /**
   * Runs when the change fails. The screen passes its close here, so another try begins with a new
   * opening and a new form.
   */
  onFailure: () => void;
  /**
   * For input the form itself rejects. Its message appears on the sheet, which stays open, whereas
   * the server's reply is told on the screen below.
   */
  onMistake: (text: string) => void;
}

/** Changes a copy; the list follows when the server has taken it. */
function EditForm({ portfolio, adjustText, ...props }: EditFormProps) {
  // Only starting values: the fields keep their own state afterwards. A later change of the
  // portfolio prop doesn't reach what the user is typing.
  const [id, oldName, oldDescription, oldAdjust] = portfolio;
  const [name, setName] = useState(String(oldName));
  const [description, setDescription] = useState(oldDescription ?? '');
  const [adjusts, setAdjusts] = useState(Boolean(oldAdjust));
  // Lets one save through for the life of this form, and nothing here releases it. That is enough
  // because the sheet closes after a reply, and the next opening mounts a new form with a new
  // guard.
  const once = useRef(new OnceOnly()).current;

  const save = () => {
    // A phone's keyboard puts a space after a word that it suggests: no part of the title.
    const title = name.trim();
    // Checked before the guard is taken, so a title of blanks alone, which trims to nothing, can
    // be corrected and saved from the same form.
    if (!title) {
      props.onMistake('Portfolio title cannot be empty');
      return;
    }
    if (!once.take()) return;
    // The id stays the same, so the list can find the old entry by it. This tuple serves as the
    // request's fields and later as the entry put into the store.
    const changed: PortfolioEntry = [id, title, description, adjusts];
    sendChange({
      path: EDIT_PORTFOLIO_URL,
      method: POST_METHOD,
      fields: toFields(changed),
      target: `portfolio ${id}`,
      subject: 'portfolioNames',
      handler: props.handler,
      // Bonus shares and splits may count otherwise now.
      onEnd: trades.suspect,
      onDone: (reply) => props.onDone(reply, [changed]),
      onFailure: props.onFailure,
    });
  };

  return (
    <View>
      <TextField
        isRequired
        label="Title"
        // The forms that make one allow more, which a phone would cut off here.
        maxLength={Math.max(MAX_TITLE, String(oldName).length)}
        value={name}
        onChangeText={setName}
      />
      <TextField label="Description" value={description} onChangeText={setDescription} />
      <SVCheckbox
        label={adjustText || 'Auto adjust bonus split'}
        checked={adjusts}
        onChangeHandler={setAdjusts}
      />
      <SheetButton label="Edit Portfolio" onPress={save} style={styles().save} />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1 },
    editSheet: { height: hp(50) },
    deleteSheet: { height: hp(40) },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      padding: wp(4.27),
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: newColors.GREYSCALE_20,
      backgroundColor: newColors.GREYSCALE_0,
    },
    box: {
      minWidth: wp(10),
      minHeight: wp(10),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE_10,
    },
    initials: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
    name: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      // In a browser a name without blanks would push the buttons off the screen.
      minWidth: 0,
      marginHorizontal: wp(3.2),
    },
    action: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    pressed: { opacity: 0.5 },
    icon: { width: wp(5.33), height: wp(5.33), resizeMode: 'contain' },
    save: { marginTop: hp(2.4) },
  }),
);
