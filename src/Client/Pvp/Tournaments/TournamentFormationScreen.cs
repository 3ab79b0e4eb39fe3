namespace MORV.Client;

/// <summary>A screen that shows the player's teams for a host, and lets the player edit and swap them.</summary>
public abstract class TournamentFormationScreen : TournamentScreen
{
    /// <summary>The size of one team with everything beside it, before scaling.</summary>
    private const float ROW_WIDTH = 640, ROW_HEIGHT = 234;

    [FromLayout] private readonly PvPTournamentPlayerEntry m_playerEntry = null!;
    [FromLayout] private readonly SceneObject m_team2Anchor = null!, m_team3Anchor = null!;

    /// <summary>The containers in which the teams are stacked. They are scaled to fill the available room.</summary>
    [FromLayout] private readonly List<SceneObject> m_rows = [];

    /// <summary>By how much a team may be stretched at most, if there is room beside it.</summary>
    [FromLayout] private readonly float m_mostSpread = 1;

    [FromLayout] private readonly Label m_groupNameText = null!;
    [FromLayout] private readonly Image m_groupIcon = null!;

    /// <summary>Null if the teams are only shown.</summary>
    [FromLayout] private readonly TeamSwapper? m_teamSwapper;

    protected PvPTournamentPlayerEntry PlayerEntry => m_playerEntry;

    protected PvPTournamentLeagueInfo? LeagueInfo { get; private set; }

    /// <summary>The set-up with the teams that are shown.</summary>
    protected CombatPhaseInitInfo? InitInfo { get; private set; }

    /// <summary>Shows as many teams as the league allows, and handles for swapping them.</summary>
    public void UpdateTeamCount(int teamCount)
    {
        m_team2Anchor.IsActive = teamCount > 1;
        m_team3Anchor.IsActive = teamCount > 2;
        MakeRoom();
        m_teamSwapper?.Initialize(teamCount, OnTeamSwapRequested);
    }

    /// <summary>Opens the team selection.</summary>
    [FromLayout]
    public abstract void OnEditTeamsButtonClicked(int teamIndex);

    /// <summary>Called when one of the player's fighters is held.</summary>
    public void OnClickAndHoldEntry() => OnEditTeamsButtonClicked(0);

    /// <summary>Called when the player has edited and saved the teams.</summary>
    public abstract void OnTeamUpdated();

    /// <summary>Swaps two teams, unless the player doesn't have them.</summary>
    public void OnTeamSwapRequested(int teamIndexA, int teamIndexB)
    {
        int size = Session.GameSettings.MaxTeamSize, last = Math.Max(teamIndexA, teamIndexB);
        List<string> ids = [.. InitInfo?.PlayerTeam?.CombatantIDs ?? []];
        if (last >= LeagueInfo!.TeamCount || ids.Count < size * (last + 1))
            return;
        for (var place = 0; place < size; place++)
        {
            int a = teamIndexA * size + place, b = teamIndexB * size + place;
            (ids[a], ids[b]) = (ids[b], ids[a]);
        }

        // Swapping two empty teams does nothing, because the service refuses a defence without members.
        if (!ids.GetRange(teamIndexA * size, size).Concat(ids.GetRange(teamIndexB * size, size)).All(InventoryHelpers.IsBadInventoryID))
            OnTeamsSwapped(ids);
    }

    protected override void OnDeactivated() => SetInitInfo(null);

    protected override void OnBoxResized() => MakeRoom();

    /// <returns>Null if there is no such host.</returns>
    protected TournamentHostTemplate? ShowLeague(PvPTournamentLeagueInfo league)
    {
        LeagueInfo = league;
        m_groupNameText.SetMadlibArgs("LEAGUENAME", league.LeagueTemplate.Appearance?.Name);
        m_groupIcon.ApplySprite(league.LeagueTemplate.SpriteTID);
        UpdateTeamCount(league.TeamCount);
        return Session.Loader.LoadAsset<TournamentHostTemplate>(league.HostTID);
    }

    protected void SetInitInfo(CombatPhaseInitInfo? initInfo)
    {
        InitInfo?.OnTeamEdited -= OnTeamEdited;
        InitInfo = initInfo;
    }

    /// <summary>Shows the player's teams. Holding a fighter opens the team selection.</summary>
    protected void ShowOwnTeams()
    {
        PlayerEntry.TeamDisplay!.CharacterEntryClickAndHoldOverride = OnClickAndHoldEntry;
        PlayerEntry.Initialize(
            LeagueInfo, null, MORVUserManager.LocalPlayerHandleID, LeagueInfo!.PlayerScore, InitInfo?.PlayerTeam, initInfo: InitInfo);
    }

    /// <summary>Opens the team selection. It saves the chosen team itself, and this screen then shows it.</summary>
    protected void OpenTeamSelection(int teamIndex, bool isAttack, int layoutTID)
    {
        if (InitInfo is not { } initInfo)
            return;
        initInfo.TeamFocus = teamIndex;
        initInfo.IsAttack = isAttack;
        initInfo.OnTeamEdited -= OnTeamEdited;
        initInfo.OnTeamEdited += OnTeamEdited;
        CharacterSelectionUI.OpenUI(initInfo, layoutTID);
    }

    /// <param name="combatants">The members of all teams in their new order.</param>
    protected abstract void OnTeamsSwapped(List<string> combatants);

    private void MakeRoom()
    {
        foreach (var rows in m_rows)
        {
            var room = rows.Parent!.Box!.Area;
            var scale = Math.Min(room.Width / ROW_WIDTH, room.Height / (ROW_HEIGHT * (LeagueInfo?.TeamCount ?? 1)));
            var spread = Math.Clamp(room.Width / (scale * ROW_WIDTH), 1, m_mostSpread);
            rows.LocalScale = new(scale);
            foreach (var row in rows.Children)
                row.Get<LayoutItem>()?.PreferredWidth = ROW_WIDTH * spread;
            rows.Parent.Get<TeamDisplay>()?.Spread = spread;
        }
    }

    private void OnTeamEdited()
    {
        InitInfo?.OnTeamEdited -= OnTeamEdited;
        OnTeamUpdated();
    }
}
