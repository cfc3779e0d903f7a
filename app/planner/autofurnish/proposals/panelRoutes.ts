/**
 * Ties each screen of the panel to its params: the selection takes none, while the options can't
 * be opened without a proposal's index.
 */
export type PanelRoutes = { proposalSelection: undefined; optionsForProposal: { proposalIndex: number } }
