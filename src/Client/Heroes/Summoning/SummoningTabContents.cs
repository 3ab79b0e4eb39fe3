namespace MORV.Client;

/// <summary>The middle of the summoning screen: one hero that the portal may bring, and the details of that hero.</summary>
public sealed class SummoningTabContents : TabPanelContents
{
    private readonly CharacterRenderPanel m_characterRender = null!;
    private readonly CharacterDetailsPanel m_details = null!;
    private readonly Label m_factionDescText = null!;
    private readonly SummoningPityPanel m_pityPanel = null!;

    public void Initialize(SummoningTemplate portal, string uiMarker)
    {
        var session = GameManager.Session;
        var hero = session.Loader.LoadAsset<CombatantTemplate>(portal.m_featuredUIHeroTID)?.CreateCombatant(session);
        m_pityPanel.Initialize(portal, portal.PityReward(), uiMarker);
        m_characterRender.Owner.IsActive = m_details.Owner.IsActive = hero is not null;
        if (hero is null)
            return;

        var faction = session.Loader.LoadAsset<DescriptorTemplate>(portal.GetFactionFromFeaturedHero(session));
        m_factionDescText.SetText(
            portal.m_summoningType == SummoningSubType.Banner ? "SUMMON_MORE_LIKELY" : "SUMMON_MAY_ANSWER",
            MadlibBlock.With("FACTION", faction?.DisplayName));
        m_details.Show(hero);
        m_characterRender.Initialize(hero.Template!);
        m_characterRender.PlaySpawnAnimation();
    }

    public override void Refresh() => m_pityPanel.Refresh();
}
