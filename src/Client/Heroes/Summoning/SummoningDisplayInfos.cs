namespace MORV.Client;

/// <summary>
/// What a summon has brought: in the order of the answer for the reveal, and added up for the summary. A hero who has joined replaces the
/// first of their shards.
/// </summary>
public sealed class SummoningDisplayInfos
{
    public List<MORVDisplayInfo> NormalRewardsUngrouped { get; init; } = [];
    public List<MORVDisplayInfo> NormalRewardsGrouped { get; init; } = [];
    public List<MORVDisplayInfo> PityRewardsUngrouped { get; init; } = [];
    public List<MORVDisplayInfo> PityRewardsGrouped { get; init; } = [];

    /// <summary>Sorts the rewards that were added up; null until there is an answer.</summary>
    public DisplayInfoSorter? Sorter { get; private set; }

    /// <summary>The rewards of the full pity meter, which are shown like a summon of their own.</summary>
    public SummoningDisplayInfos PityRewards =>
        new() { NormalRewardsUngrouped = PityRewardsUngrouped, NormalRewardsGrouped = PityRewardsGrouped };

    /// <summary>Creates the entry for a hero who has just joined.</summary>
    public static MORVDisplayInfo Newcomer(CombatantTemplate hero) => hero.CreateDisplayInfo(1, BalanceDisplayType.Off);

    /// <summary>Creates options that add up the shards of each class, and whatever other shards are converted into.</summary>
    public static DisplayInfoOptions CreateDisplayInfoOptions()
    {
        var options = new DisplayInfoOptions { RollUpCurrencyConversions = true };
        foreach (var classTID in Session.GameSettings.CombatClassTIDs)
            options.AddToRollUp(Session.Loader.LoadAsset<CombatClassDescriptor>(classTID)?.m_combatClassCurrency);
        return options;
    }

    public static void AddConvertCurrenciesToRollUp(DisplayInfoOptions options, IEnumerable<DisplayInfo> infos)
    {
        foreach (var info in infos.OfType<AppearanceDisplayInfo>())
            options.AddToRollUp((info.OriginalObject as CurrencyTemplate)?.ConvertToCurrency?.ID);
    }

    public void FillFromReponse(InventoryModifyingResponseMessage? answer)
    {
        List<List<MORVDisplayInfo>> lists = [NormalRewardsUngrouped, NormalRewardsGrouped, PityRewardsUngrouped, PityRewardsGrouped];
        lists.ForEach(list => list.Clear());
        if (answer is null)
            return;

        var options = CreateDisplayInfoOptions();
        Sorter = new(options);
        Fill(NormalRewardsUngrouped, NormalRewardsGrouped, SummoningUI.NormalRewardsDisplayInfoFilter);
        Fill(PityRewardsUngrouped, PityRewardsGrouped, SummoningUI.PityRewardsDisplayInfoFilter);
        foreach (var mod in answer.CombatantMods?.CombatantMods ?? [])
        {
            if (mod.Combatant?.GetTemplate(Session.Loader) is not { } hero)
                continue;
            PutIn(hero, NormalRewardsUngrouped, PityRewardsUngrouped);
            PutIn(hero, NormalRewardsGrouped, PityRewardsGrouped);
        }

        void Fill(List<MORVDisplayInfo> ungrouped, List<MORVDisplayInfo> grouped, Predicate<SourcedModification> filter)
        {
            ungrouped.AddRange(Granted(null, filter));
            var added = Granted(options, filter);
            AddConvertCurrenciesToRollUp(options, added);
            grouped.AddRange(added.OrderBy(info => info, Sorter));
        }

        List<MORVDisplayInfo> Granted(DisplayInfoOptions? grouping, Predicate<SourcedModification> filter)
        {
            List<DisplayInfo> granted = [];
            answer.GetSourcedDisplayInfos(Session, granted, grouping, filter);
            return [.. granted.OfType<MORVDisplayInfo>()];
        }
    }

    /// <summary>Enters a hero who has joined. If the player already had enough shards before the summon, the hero comes last.</summary>
    private static void PutIn(CombatantTemplate hero, List<MORVDisplayInfo> normal, List<MORVDisplayInfo> pity)
    {
        if (Array.Find([normal, pity], list => list.Exists(IsTheirs)) is { } rewards)
            rewards[rewards.FindIndex(IsTheirs)] = Newcomer(hero);
        else
            normal.Add(Newcomer(hero));

        bool IsTheirs(MORVDisplayInfo info) => info.GetAssociatedCombatant() == hero;
    }
}
