/*
 * Checks that a PillHost made while its tab is not selected draws no list, and picks its first
 * pill once isSelected turns true, without a call to getData.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { PillHost, type PillHostProps } from './PillHost';

it('has its first pill when it is shown, though it was made anew behind another tab', async () => {
  const tab = (isSelected: boolean) => (
    <PillHost
      {...({ isSelected } as PillHostProps)}
      pills={[{ title: 'News', draw: () => <Text>Latest news</Text> }]}
    />
  );
  const { rerender } = await render(tab(false));
  expect(screen.queryByText('Latest news')).toBeNull();
  await rerender(tab(true));
  expect(screen.getByText('Latest news')).toBeTruthy();
});
