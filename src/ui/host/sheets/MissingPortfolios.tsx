import { useEffect } from 'react';
import { ActivityIndicator } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Loader, useLoader, useLoadState } from '@/core/load';
import type { AppDispatch, RootState } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { newColors } from '@/core/theme';
import { RetryLine } from '@/ui/widgets';
import { useSession } from '../session';

/** In the list to pick a portfolio from: as long as they are not known, it must not read as "none". */
export function MissingPortfolios() {
  const isKnown = useSelector((state: RootState) => state.portfolio.isKnown);
  const { isGuestUser } = useSession().userState;
  const isMissing = !isKnown && !isGuestUser;
  const dispatch = useDispatch<AppDispatch>();
  const loader = useLoader(
    () =>
      new Loader<void, true>({
        request: ({ session, answer, fail }) => {
          const { baseURL, appToken, userToken } = session;
          const onDone = (failed?: boolean) => (failed ? fail() : answer(true));
          dispatch(loadPortfolio(baseURL, appToken, userToken, onDone));
        },
      }),
  );
  const { failure } = useLoadState(loader);
  useEffect(() => {
    if (isMissing) loader.load();
  }, [isMissing, loader]);
  if (!isMissing) return null;
  if (!failure) return <ActivityIndicator color={newColors.ACCENT_BLUE} />;
  const message = failure.why === 'offline' ? '' : 'Your portfolios could not be loaded';
  return <RetryLine message={message} onRetry={loader.retry} />;
}
