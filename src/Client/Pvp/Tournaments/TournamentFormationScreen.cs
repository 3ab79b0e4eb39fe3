namespace MORV.Client;

/// <summary>A screen on which the player's teams for a host stand, can be edited, and change places.</summary>
public abstract class TournamentFormationScreen : TournamentScreen
{
    /// <summary>Of one team at its usual size, with what belongs to it.</summary>
    private const float ROW_WIDTH = 640, ROW_HEIGHT = 226;

    private readonly PvPTournamentPlayerEntry m_playerEntry = null!;
    private readonly SceneObject m_team2Anchor = null!, m_team3Anchor = null!;

    /// <summary>In each the teams stand one above the other, as large as there is room.</summary>
    private readonly List<SceneObject> m_rows = [];

    /// <summary>How much further apart than usual they may stand, where there is room beside them.</summary>
    private readonly float m_mostSpread = 1;

    private readonly Label m_groupNameText = null!;
    private readonly Image m_groupIcon = null!;

    /// <summary>Null: it only shows them.</summary>
    private readonly TeamSwapper? m_teamSwapper;

    protected PvPTournamentPlayerEntry PlayerEntry => m_playerEntry;

    protected PvPTournamentLeagueInfo? LeagueInfo { get; private set; }

    /// <summary>The teams as they stand here.</summary>
    protected CombatPhaseInitInfo? InitInfo { get; private set; }

    protected override void OnDeactivated() => SetInitInfo(null);

    protected override void OnBoxResized() => MakeRoom();

    /// <returns>Null: there is no such host.</returns>
    protected TournamentHostTemplate? ShowLeague(PvPTournamentLeagueInfo league)
    {
        LeagueInfo = league;
        m_groupNameText.SetMadlibArgs("LEAGUENAME", league.LeagueTemplate.Appearance?.Name);
        m_groupIcon.ApplySprite(league.LeagueTemplate.SpriteTID);
        m_team2Anchor.IsActive = league.TeamCount > 1;
        m_team3Anchor.IsActive = league.TeamCount > 2;
        MakeRoom();
        m_teamSwapper?.Initialize(league.TeamCount, OnTeamSwapRequested);
        return Session.Loader.LoadAsset<TournamentHostTemplate>(league.HostTID);
    }

    protected void SetInitInfo(CombatPhaseInitInfo? initInfo)
    {
        InitInfo?.OnTeamEdited -= OnTeamEdited;
        InitInfo = initInfo;
    }

    /// <summary>They are edited by a hold on any of them, or by a click on a free place.</summary>
    protected void ShowOwnTeams()
    {
        PlayerEntry.TeamDisplay!.CharacterEntryClickAndHoldOverride = () => OnEditTeamsButtonClicked(0);
        PlayerEntry.TeamDisplay.FreePlaceClicked = place => OnEditTeamsButtonClicked(place / Session.GameSettings.m_maxTeamSize);
        PlayerEntry.Initialize(
            LeagueInfo, null, MORVUserManager.LocalPlayerHandleID, LeagueInfo!.PlayerScore, InitInfo?.PlayerTeam, initInfo: InitInfo);
    }

    /// <summary>What is chosen there is saved by that screen, and then shown here.</summary>
    protected void OpenTeamSelection(int teamIndex, bool isAttack, int layoutTID)
    {
        if (InitInfo is not { } initInfo)
            return;
        (initInfo.TeamFocus, initInfo.IsAttack) = (teamIndex, isAttack);
        initInfo.OnTeamEdited -= OnTeamEdited;
        initInfo.OnTeamEdited += OnTeamEdited;
        CharacterSelectionUI.OpenUI(initInfo, layoutTID);
    }

    protected abstract void OnEditTeamsButtonClicked(int teamIndex);

    /// <summary>They were edited and saved.</summary>
    protected abstract void OnTeamUpdated();

    /// <param name="combatants">All teams in their new order, place by place.</param>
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

    private void OnTeamSwapRequested(int teamIndexA, int teamIndexB)
    {
        int size = Session.GameSettings.m_maxTeamSize, last = Math.Max(teamIndexA, teamIndexB);
        List<string> ids = [.. InitInfo?.PlayerTeam?.CombatantIDs ?? []];
        if (last >= LeagueInfo!.TeamCount || ids.Count < size * (last + 1))
            return;
        for (var place = 0; place < size; place++)
        {
            int a = teamIndexA * size + place, b = teamIndexB * size + place;
            (ids[a], ids[b]) = (ids[b], ids[a]);
        }

        // Two empty teams stay as they are: the service keeps no defence in which nobody stands.
        if (!ids.GetRange(teamIndexA * size, size).Concat(ids.GetRange(teamIndexB * size, size)).All(InventoryHelpers.IsBadInventoryID))
            OnTeamsSwapped(ids);
    }
}
