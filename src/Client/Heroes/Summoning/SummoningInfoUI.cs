namespace MORV.Client;

/// <summary>Shows which heroes a portal can bring and how likely they are, and the reward for its full pity meter.</summary>
public sealed class SummoningInfoUI : Component
{
    [FromLayout, TemplateIDField] private readonly int m_oddsTID;
    [FromLayout] private readonly EntryListElement m_odds = null!;
    [FromLayout] private readonly Label m_amountText = null!, m_factionText = null!, m_pityText = null!;

    public static void OpenUI(SummoningTemplate portal) => UIManager.OpenTracked<SummoningInfoUI>(portal.m_infoUITID)?.Initialize(portal);

    private void Initialize(SummoningTemplate portal)
    {
        List<MORVDisplayInfo> rewards =
            [.. portal.CostRewardsSet.SelectMany(offer => offer.m_rewards).Select(reward => reward.Unopened()).OfType<MORVDisplayInfo>()];
        Owner.Get<MadlibHelper>()?.FillMadlibs(rewards.Select(reward => reward.Name));
        ShowOdds(rewards.Select(reward => reward.OriginalObject).OfType<LootBoxBase>().FirstOrDefault());

        m_factionText.Owner.IsActive = portal.m_summoningType == SummoningSubType.Banner;
        var faction = Session.Loader.LoadAsset<DescriptorTemplate>(portal.GetFactionFromFeaturedHero(Session));
        m_factionText.SetText("SUMMON_FROM_FACTION", MadlibBlock.With("FACTION", faction?.DisplayName));

        var certain = portal.PityReward();
        m_pityText.Owner.IsActive = certain.Count > 0;
        m_pityText.SetText(
            "SUMMON_EVERY_SO_MANY", MadlibBlock.With("MAX", portal.m_pityMeterMaxValue).AddArg("NAME", certain.FirstOrDefault()?.Name));
    }

    /// <summary>Reads the odds from the loot box itself, so that they don't have to be written down twice.</summary>
    private void ShowOdds(LootBoxBase? box)
    {
        List<DescriptorLootEntry> rows = [.. box?.GetFirstLootBoxEntry()?.Table.OfType<DescriptorLootEntry>() ?? []];
        m_amountText.SetMadlibArgs("AMT", rows.FirstOrDefault()?.m_minAmount ?? 0);
        m_odds.ClearEntries();
        foreach (var rarity in rows.GroupBy(row => Session.GameSettings.GetRarityDescriptor(row.DescriptorTIDs)))
        {
            m_odds.AddEntry<SummoningOddsEntry>(m_oddsTID)?.Initialize(
                Session.Loader.LoadAsset<DescriptorTemplate>(rarity.Key),
                100 * rarity.Sum(row => row.Weight) / rows.Sum(row => row.Weight));
        }
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>How likely heroes of one rarity are.</summary>
public sealed class SummoningOddsEntry : Component
{
    [FromLayout] private readonly Label m_percentText = null!, m_rarityText = null!;
    [FromLayout] private readonly Image m_mark = null!;

    public void Initialize(DescriptorTemplate? rarity, float percent)
    {
        m_percentText.SetMadlibArgs("AMT", (int)MathF.Round(percent));
        m_rarityText.SetText(rarity?.DisplayName);
        m_mark.Color = rarity.RarityColor() ?? Theme.Color("inkSoft");
    }
}
