namespace MORV.Client;

/// <summary>Lists all leagues and their rewards.</summary>
public sealed class PvPLeaguesUI : Component
{
    [FromLayout] private readonly EntryListElement m_leagueAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_leagueEntryTID;

    public static PvPLeaguesUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<PvPLeaguesUI>(MORVUISettings.Instance.PvPLeaguesUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize() => RecreateLeagueEntries();

    public void RecreateLeagueEntries()
    {
        m_leagueAnchor.ClearEntries();
        foreach (var league in Session.PvPSettings.LeagueTIDs.Select(Session.Loader.LoadAsset<PvPLeagueTemplate>).OfType<PvPLeagueTemplate>())
            m_leagueAnchor.AddEntry<PvPLeagueEntry>(m_leagueEntryTID)?.Initialize(league);
    }

    protected override void OnDeactivated() => m_leagueAnchor.ClearEntries();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>A league with its rewards. One-time rewards that the player has already received are marked.</summary>
public sealed class PvPLeagueEntry : Component
{
    [FromLayout] private readonly Label m_leagueNameText = null!;
    [FromLayout] private readonly Image m_leagueIcon = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_repeatingRewardsVisual, m_oneTimeRewardsVisual;
    [FromLayout, TemplateIDField] private readonly int m_itemAcquiredOverlayTID;

    public void Initialize(PvPLeagueTemplate league)
    {
        m_leagueNameText.SetText(league.DisplayName);
        m_leagueIcon.ApplySprite(league.SpriteTID);
        m_oneTimeRewardsVisual?.Owner.IsActive = league.OneTimeRewards.Count > 0;
        m_oneTimeRewardsVisual?.Initialize(
            league.OneTimeRewards, null, Session.HasCollectedFirstTimeRewards(league) ? m_itemAcquiredOverlayTID : tid.NULL);
        m_repeatingRewardsVisual?.Initialize(league.RepeatingRewards, null);
    }
}
