/**
 * For questions that may overlap, such as searches while the user types: answers arrive in any
 * order, and only the one to the latest question is heard.
 */
export class NewestAnswer {
  private question = 0;

  /** The callback for a new question; those of earlier ones do nothing from now on. */
  next<Answer extends unknown[]>(callback: (...answer: Answer) => void) {
    this.question += 1;
    const own = this.question;
    return (...answer: Answer): void => {
      if (own === this.question) callback(...answer);
    };
  }

  /** No pending answer is wanted any more. */
  drop(): void {
    this.question += 1;
  }
}
