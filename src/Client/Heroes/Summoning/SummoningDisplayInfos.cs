namespace MORV.Client;

/// <summary>
/// What a summon brought: in the order of the answer for the reveal, and added up for the summary. A hero who has joined
/// takes the place of its first clippings.
/// </summary>
public sealed record SummoningDisplayInfos
{
    public List<MORVDisplayInfo> NormalRewardsUngrouped { get; init; } = [];
    public List<MORVDisplayInfo> NormalRewardsGrouped { get; init; } = [];
    public List<MORVDisplayInfo> PityRewardsUngrouped { get; init; } = [];
    public List<MORVDisplayInfo> PityRewardsGrouped { get; init; } = [];

    /// <summary>The rewards of the full meter, to be shown like a summon of their own.</summary>
    public SummoningDisplayInfos PityRewards =>
        new() { NormalRewardsUngrouped = PityRewardsUngrouped, NormalRewardsGrouped = PityRewardsGrouped };

    public static SummoningDisplayInfos FromResponse(GameSession session, InventoryModifyingResponseMessage answer)
    {
        var options = new DisplayInfoOptions { RollUpCurrencyConversions = true };
        foreach (int classTID in session.GameSettings.m_classDescriptorTIDs)
            options.AddToRollUp(session.Loader.LoadAsset<CombatClassDescriptor>(classTID)?.m_combatClassCurrency);

        var infos = new SummoningDisplayInfos
        {
            NormalRewardsUngrouped = Granted(AccountingHelpers.SUMMONING_REWARD, null),
            NormalRewardsGrouped = Grouped(AccountingHelpers.SUMMONING_REWARD),
            PityRewardsUngrouped = Granted(AccountingHelpers.SUMMONING_PITY_REWARD, null),
            PityRewardsGrouped = Grouped(AccountingHelpers.SUMMONING_PITY_REWARD),
        };
        foreach (var mod in answer.CombatantMods?.CombatantMods ?? [])
        {
            if (mod.Combatant?.GetTemplate(session.Loader) is not { } hero)
                continue;
            PutIn(hero, infos.NormalRewardsUngrouped, infos.PityRewardsUngrouped);
            PutIn(hero, infos.NormalRewardsGrouped, infos.PityRewardsGrouped);
        }
        return infos;

        List<MORVDisplayInfo> Granted(string source, DisplayInfoOptions? grouping)
        {
            List<DisplayInfo> granted = [];
            answer.GetSourcedDisplayInfos(session, granted, grouping, mod => mod.Source == source);
            return [.. granted.OfType<MORVDisplayInfo>()];
        }

        // Clippings first, then what was added up, then all that is no currency.
        List<MORVDisplayInfo> Grouped(string source)
        {
            var grouped = Granted(source, options);
            foreach (var info in grouped)
                options.AddToRollUp((info.OriginalObject as CurrencyTemplate)?.m_convertToCurrency?.ID);
            return [.. grouped.OrderBy(info => info.OriginalObject is CurrencyTemplate it ? options.IsRollUpSKU(it.ProductID) ? 1 : 0 : 2)];
        }
    }

    /// <summary>The entry of a hero who has just joined.</summary>
    public static MORVDisplayInfo Newcomer(CombatantTemplate hero)
    {
        var entry = hero.CreateDisplayInfo(1, BalanceDisplayType.Off);
        entry.Overlay = EntryOverlay.New;
        return entry;
    }

    /// <summary>Who had enough clippings before the summon joins with it too, and comes last.</summary>
    private static void PutIn(CombatantTemplate hero, List<MORVDisplayInfo> normal, List<MORVDisplayInfo> pity)
    {
        if (Array.Find([normal, pity], list => list.Exists(IsTheirs)) is { } rewards)
            rewards[rewards.FindIndex(IsTheirs)] = Newcomer(hero);
        else
            normal.Add(Newcomer(hero));

        bool IsTheirs(MORVDisplayInfo info) => info.GetAssociatedCombatant() == hero;
    }
}
