import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { Loader, useLoader, useLoadState } from '@/core/load';
import type { AppDispatch, RootState } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { RetryLine } from '@/ui/widgets';

/** In the list to pick a portfolio from: as long as they are not known, it must not read as "none". */
export function MissingPortfolios() {
  const isKnown = useSelector((state: RootState) => state.portfolio.isKnown);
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
    if (!isKnown) loader.load();
  }, [isKnown, loader]);
  if (isKnown || !failure) return null;
  return <RetryLine message={failure.message} onRetry={loader.retry} />;
}
