/** For the page of an investor whom the server finds by the name, since there is no id. */
export const investorParams = (name: string) => ({
  superstarId: -1,
  superstarString: name,
  superstarName: name,
});
