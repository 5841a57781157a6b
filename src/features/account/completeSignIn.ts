import { uploadUserInfo } from '@/core/services/user';
import { mapSession } from '@/core/session';
import type { AppThunk } from '@/core/store';
import { doUserLogin } from '@/core/store/actions';
import { loadUserDetails } from '@/core/store/loaders';
import { getFcmToken } from '@/core/utils';

/**
 * Every way of signing in ends here, with the token that the server gave out. The navigator follows
 * the store, so no screen has to lead the user in. Without `loadDetails` the home screen asks who the
 * user is.
 */
export const completeSignIn =
  (userToken: string, loadDetails: boolean): AppThunk =>
  (dispatch, getState) => {
    const { baseURL, appToken } = mapSession(getState());
    getFcmToken()
      .then((pushToken) => uploadUserInfo(baseURL, appToken, userToken, pushToken))
      // A phone without push messages signs in all the same.
      .catch(() => undefined);
    if (loadDetails) dispatch(loadUserDetails(baseURL, appToken, userToken));
    dispatch(doUserLogin(userToken));
  };
