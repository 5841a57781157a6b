import { uploadUserInfo } from './services/user';
import { mapSession } from './session';
import type { AppThunk } from './store';
import { doUserLogin } from './store/actions';
import { loadUserDetails } from './store/loaders';
import { getFcmToken } from './utils';

/**
 * Every way of signing in ends here, with the token that the server gave out. Screens and navigator
 * follow the store, so nobody has to lead the user in. Without `loadDetails` the home screen asks who
 * the user is.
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
    const { isLoggedIn, token } = getState().user;
    // Who only confirms who he is keeps his lists: nobody would ask for them anew.
    if (!isLoggedIn || token !== userToken) dispatch(doUserLogin(userToken));
  };
