import { render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { LOAD_SELECTED_SUPERSTAR } from '@/core/store/types';
import { pass, replies, serve } from '@/core/testServer';
import type { ScreenHost } from '@/ui/host/types';
import IndividualScreen from './IndividualScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

test('the investors of the last visit stay when they cannot be loaded anew', async () => {
  serve();
  replies['getSuperStarIndexV2/'] = { status: 500 };
  const tableData = [
    { superstarId: 7, 'Superstar name': 'Ila Verma', 'Companies Held': 4, 'net worth': 120.5 },
  ];
  store.dispatch({
    type: LOAD_SELECTED_SUPERSTAR,
    payload: { type: 'individual', tableData, chartsData: [] },
  });
  const tab = createRef<IndividualScreen>();
  const showToast = jest.fn();
  await render(
    <Provider store={store}>
      <IndividualScreen
        ref={tab}
        segment="individual"
        isSelected
        baseRef={{ showToast } as unknown as ScreenHost}
        toolbarStateHandler={jest.fn()}
        gotoSuperstar={jest.fn()}
      />
    </Provider>,
  );
  tab.current?.getData();
  await pass();
  expect(showToast).toHaveBeenCalledTimes(1);
  expect(screen.getByRole('link')).toHaveAccessibleName('Ila Verma, stocks: 4, net worth: 120.5');
});
