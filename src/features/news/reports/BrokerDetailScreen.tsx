import { ListLoader, pageAfter } from '@/core/load';
import { REPORTS_PER_PAGE, ReportsPage, type ReportsPageProps } from './ReportsPage';
import { getResearchReportByBroker, type ResearchReport } from './reportServices';

interface Props extends ReportsPageProps {
  route: { params?: { broker?: string } };
}

/** What one broker has written. */
export default class BrokerDetailScreen extends ReportsPage<string, object, Props> {
  protected override readonly hideBroker = true;

  protected readonly reports = new ListLoader<string, ResearchReport>({
    request: ({ question, next = 0, service }) =>
      service(
        getResearchReportByBroker,
        [question, next, REPORTS_PER_PAGE],
        ({ reports = [], pageNumber, isNextPage }) => ({
          rows: reports,
          next: isNextPage ? pageAfter(next, { own: pageNumber }) : undefined,
        }),
      ),
    host: () => this.host.current,
  });

  private get broker(): string {
    return this.props.route.params?.broker ?? '';
  }

  override componentDidMount() {
    this.reports.load(this.broker);
  }

  /** A link may name another broker while this one is open. */
  override componentDidUpdate() {
    if (this.broker !== this.reports.question) this.reports.load(this.broker);
  }

  protected getToolbar() {
    return { title: this.broker, backButton: true };
  }

  protected openSearch = () => this.props.navigation.push?.('ReportSearch');
}
