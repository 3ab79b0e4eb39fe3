namespace MORV.Client;

// Commands for the loot lagoon: its requirements, its rewards, and winning a visit at once.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Starts the loot lagoon activity")]
    private void StartLootLagoon() => StartActivityInternal<LootLagoonActivityTemplate>();

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Stops the loot lagoon activity")]
    private void StopLootLagoon() => StopActivityInternal<LootLagoonActivityTemplate>();

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Sets the loot lagoon requirements to the given descriptors")]
    private void SetLootLagoonRequirements(
        [CSRParameterTID(typeof(DescriptorTemplate))] int requirementA, [CSRParameterTID(typeof(DescriptorTemplate))] int requirementB,
        [CSRParameterTID(typeof(DescriptorTemplate))] int requirementC, [CSRParameterTID(typeof(DescriptorTemplate))] int requirementD,
        [CSRParameterTID(typeof(DescriptorTemplate))] int requirementE) => UpdateActivity<LootLagoonActivityTemplate>(
            lagoonTID => Activities.CSRSetLootLagoonRequirements(
                lagoonTID, [requirementA, requirementB, requirementC, requirementD, requirementE], new CSRActivityNetworkErrorHandler(
                    () => SetLootLagoonRequirements(requirementA, requirementB, requirementC, requirementD, requirementE))));

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Sets the loot lagoon rewards to the given currencies and amounts")]
    private void SetLootLagoonRewards(
        [CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyA, int amountA,
        [CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyB, int amountB,
        [CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyC, int amountC,
        [CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyD, int amountD) =>
        UpdateActivity<LootLagoonActivityTemplate>(lagoonTID => Activities.CSRSetLootLagoonRewards(
            lagoonTID, [new(currencyA, amountA), new(currencyB, amountB), new(currencyC, amountC), new(currencyD, amountD)],
            new CSRActivityNetworkErrorHandler(
                () => SetLootLagoonRewards(currencyA, amountA, currencyB, amountB, currencyC, amountC, currencyD, amountD))));

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Rerolls the loot lagoon party requirements")]
    private void RerollLootLagoonRequirements() => UpdateActivity<LootLagoonActivityTemplate>(lagoonTID =>
        Activities.CSRRerollLootLagoonRequirements(lagoonTID, new CSRActivityNetworkErrorHandler(RerollLootLagoonRequirements)));

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Rerolls the loot lagoon party rewards")]
    private void RerollLootLagoonRewards() => UpdateActivity<LootLagoonActivityTemplate>(lagoonTID =>
        Activities.CSRRerollLootLagoonRewards(lagoonTID, new CSRActivityNetworkErrorHandler(RerollLootLagoonRewards)));

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Completes loot lagoon as if you had defeated all goblins")]
    private void CompleteLootLagoon() => UpdateActivity<LootLagoonActivityTemplate>(lagoonTID =>
        Activities.CSRLootLagoonDefeatAllGoblins(lagoonTID, new CSRActivityNetworkErrorHandler(CompleteLootLagoon)));
}
