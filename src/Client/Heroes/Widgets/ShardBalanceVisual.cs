namespace MORV.Client;

/// <summary>Shows a hero's shards, and how many are needed to unlock the hero or, after that, for the next star.</summary>
public sealed class ShardBalanceVisual : CurrencyBalanceVisual
{
    [PublicAPI]
    public void Initialize(CombatantTemplate? template, bool showAmtOnly, bool colorize, BalanceDisplayType balanceDisplay) =>
        Initialize(GetValues(template).Amount, showAmtOnly, colorize, balanceDisplay);

    public void Initialize(CombatantSaveData? saveData, bool showAmtOnly, bool colorize, BalanceDisplayType balanceDisplay) =>
        Initialize(GetValues(saveData).Amount, showAmtOnly, colorize, balanceDisplay);

    public static (CurrencyAmount? Amount, bool AtMaximum) GetValues(CombatantSaveData? saveData) =>
        GetValues(saveData, saveData?.GetTemplate(Session.Loader));

    public static (CurrencyAmount? Amount, bool AtMaximum) GetValues(CombatantTemplate? template) =>
        GetValues(template is null ? null : Session.GetCombatantSaveDataByTID(template.TID), template);

    /// <returns>A null amount if there is nothing to show. At the last star, the price of that star.</returns>
    public static (CurrencyAmount? Amount, bool AtMaximum) GetValues(CombatantSaveData? saveData, CombatantTemplate? template)
    {
        var shards = template?.m_associatedCurrency ?? "";
        if (saveData is not { m_unlocked: true })
        {
            var unlockCost = template?.GetUnlockCost(Session.Loader);
            return (unlockCost?.ResolveCosts(shards).FirstOrDefault(cost => cost.ID == shards), false);
        }

        var table = ProgressionMappingTemplate.GetCostTable<BasicProgressionCost>(
            template?.m_progressionMappingTID ?? tid.NULL, ProgressionType.HeroRank, Session.Loader);
        if (table is null)
            return (null, false);
        var rank = saveData.Progress.HeroRank;
        var next = table.GetCostForNextIndex(rank);
        return ((next ?? table.GetCostForIndex(rank))?.ResolveCosts(shards).FirstOrDefault(), next is null);
    }
}
