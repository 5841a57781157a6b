/*
 * Gives the alerts screen a BaseComponent of its own to live in. The session supplies the user,
 * and the component's ref becomes the baseRef.
 */
import { useState } from 'react';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import { useSession } from '@/ui/host/session';
import type { AlertsPageProps } from '../types';
import { AlphaAlertsScreen } from './AlphaAlertsScreen';

const ignore = () => {};

/** The server's alerts as a screen of their own, which only links lead to. */
export default function AlphaAlertsPage(props: Pick<AlertsPageProps, 'navigation' | 'route'>) {
  const { userState } = useSession();
  // State and not a ref, since the screen can be rendered only once the host exists, and setting
  // it brings the render that does so.
  const [host, setHost] = useState<ScreenHost | null>(null);
  return (
    <BaseComponent ref={setHost} navigation={props.navigation}>
      {host && (
        <AlphaAlertsScreen
          {...props}
          userState={userState}
          baseRef={host}
          isSelected
          toolbarStateHandler={ignore}
        />
      )}
    </BaseComponent>
  );
}
