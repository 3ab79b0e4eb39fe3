namespace MORV.Client;

/// <summary>The middle of the summoning screen: the pity meter, and the hero whom a banner portal features.</summary>
public sealed class SummoningTabContents : TabPanelContents
{
    [FromLayout] private readonly SummoningPityPanel m_pityPanel = null!;

    /// <summary>What is sent through a portal without a featured hero.</summary>
    [FromLayout] private readonly Image? m_picture;

    // For the featured hero.
    [FromLayout] private readonly CharacterRenderPanel? m_characterRender;
    [FromLayout] private readonly CharacterDetailsPanel? m_details;
    [FromLayout] private readonly Label? m_factionDescText;

    public void Initialize(SummoningTemplate portal, string uiMarker)
    {
        m_pityPanel.Initialize(portal, portal.PityReward(), uiMarker);
        m_picture.ApplySprite(portal.Appearance?.SpriteTID ?? tid.NULL);
        if (portal.m_summoningType == SummoningSubType.Banner)
            ShowFeaturedHero(portal, GameManager.Session);
    }

    public override void Refresh() => m_pityPanel.Refresh();

    private void ShowFeaturedHero(SummoningTemplate portal, GameSession session)
    {
        if (session.Loader.LoadAsset<CombatantTemplate>(portal.m_featuredUIHeroTID)?.CreateCombatant(session) is not { } hero)
            return;
        var faction = session.Loader.LoadAsset<DescriptorTemplate>(portal.GetFactionFromFeaturedHero(session));
        m_factionDescText.SetMadlibArgs("FACTION", faction?.DisplayName);
        m_details?.Show(hero);
        m_characterRender?.Initialize(hero.Template!);
        m_characterRender?.PlaySpawnAnimation();
    }
}
