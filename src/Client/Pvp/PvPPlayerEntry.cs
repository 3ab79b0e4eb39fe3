namespace MORV.Client;

/// <summary>The poster of an opponent: the player, their team, and the reward for a victory.</summary>
public sealed class PvPPlayerEntry : Component
{
    [FromLayout] private readonly SceneObject m_paper = null!;
    [FromLayout] private readonly FighterPicture m_leader = null!;
    [FromLayout] private readonly Label m_difficultyText = null!, m_teamPowerText = null!, m_rankPointsChangeText = null!;
    [FromLayout] private readonly PublicPlayerDataPanel m_playerDataPanel = null!;
    [FromLayout] private readonly TeamDisplay m_teamDisplay = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_fight = null!;

    /// <summary>The angles at which the posters hang, in degrees.</summary>
    [FromLayout] private readonly List<float> m_tilts = [0];

    private CombatPhaseInitInfo? m_initInfo;

    /// <param name="index">The difficulty, from 0 (easy) to 2 (hard).</param>
    /// <param name="isSeasonOver">Whether the season is over, so that nobody can fight until the scores are counted.</param>
    public void Initialize(PvPOpponentData opponent, CombatPhaseInitInfo initInfo, int index, bool isSeasonOver)
    {
        m_initInfo = initInfo;
        Owner.Name = $"opponent{index + 1}";
        m_paper.LocalAngles = new(0, 0, m_tilts[index % m_tilts.Count]);
        m_difficultyText.SetText(index switch { 0 => "LEAGUE_EASY", 1 => "LEAGUE_MEDIUM", _ => "LEAGUE_HARD" });

        // Otherwise the poster would show its previous opponent until the new one's profile is loaded.
        m_leader.Initialize((AppearanceComponent?)null);
        m_playerDataPanel.Initialize(opponent.PlayerID, opponent.Team);
        m_teamDisplay.Initialize(opponent.Team, waveCount: 1, isPvP: true);
        m_teamPowerText.SetNumber(opponent.Team?.Power ?? 0);
        if (Session.PvPSettings.GetRankPointChangeDataForOpponentIndex(index) is { } change)
            m_rankPointsChangeText.SetMadlibArgs("AMT", change.WinAmount);
        m_fight.Initialize("LEAGUE_CHALLENGE", Session.PvPSettings.EntryCost, interactable: !isSeasonOver);
        m_fight.SetStyle(index == 1 && !isSeasonOver ? "primary" : "secondary");
    }

    public void OnFightButtonClicked()
    {
        if (Session.CanSpendAmount(Session.PvPSettings.EntryCost))
            m_initInfo?.TryOpenCharacterSelectUI();
        else
            NotEnoughCurrencyUI.OpenUI(Session.PvPSettings.EntryCost);
    }

    protected override void OnCreated()
    {
        m_fight.Initialize(interactable: OnFightButtonClicked);
        m_playerDataPanel.OnFinishedLoading = ShowLeader;
    }

    protected override void OnDeactivated() => m_initInfo = null;

    /// <summary>Shows the hero whom the player uses as an avatar, otherwise the first one of the team.</summary>
    private void ShowLeader()
    {
        var face = Session.Loader.LoadAsset<TemplateObject>(m_playerDataPanel.PlayerPublicData?.AvatarTID ?? tid.NULL) as CombatantTemplate;
        var first = m_playerDataPanel.CombatTeam?.Combatants.OfType<CombatantSaveData>().FirstOrDefault();
        m_leader.Initialize((face ?? first?.GetTemplate(Session.Loader))?.Appearance);
    }
}
