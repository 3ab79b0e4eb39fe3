using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Client;

/// <summary>
/// What each fighter of both sides did, one team at a time: the rows come one after the other, then their bars fill.
/// </summary>
public sealed class TournamentFightStats : Component
{
    private const string SHOW_UI_TRIGGER_NAME = "tShowUI";
    private const string TOGGLE_TEAMS_ANIM_TRIGGER = "tToggleTeam";

    [TemplateIDField] private readonly int m_teamEntryTID;
    [TemplateIDField] private readonly int m_enemyTeamEntryTID;
    private readonly EntryListElement m_entryAnchor = null!, m_enemyEntryAnchor = null!;

    private readonly float m_secondsBetweenCombatantEntrances = 0.08f, m_delayAfterCombatantEntranceAnims = 0.2f;
    private readonly float m_secondsBetweenStats = 0.1f, m_secondsBetweenCombatants = 0.1f;

    private readonly SceneObject m_teamTabs = null!;
    private readonly QuickTab m_teamTab1 = null!, m_teamTab2 = null!, m_teamTab3 = null!;

    private IReadOnlyList<CombatantData?> m_playerTeam = [], m_opponentTeam = [];
    private int m_currentTeamIndex;
    private bool m_switchingTeams;

    /// <summary>Null: nothing moves.</summary>
    private Routine? m_show;

    /// <summary>All bars are full. It comes again for each team.</summary>
    public Action? OnShown { get; set; }

    private static int TeamSize => Session.GameSettings.m_maxTeamSize;

    private List<CombatSummaryTeamEntry> Rows =>
        [.. m_entryAnchor.GetEntryList<CombatSummaryTeamEntry>(), .. m_enemyEntryAnchor.GetEntryList<CombatSummaryTeamEntry>()];

    /// <summary>Place by place over all teams; null for an empty place.</summary>
    public void Initialize(IReadOnlyList<CombatantData?> playerTeam, IReadOnlyList<CombatantData?> opponentTeam)
    {
        (m_playerTeam, m_opponentTeam, m_currentTeamIndex, m_switchingTeams) = (playerTeam, opponentTeam, 0, false);
        RecreateTeamEntries();
        int most = Math.Max(playerTeam.Count, opponentTeam.Count);
        m_teamTabs.IsActive = most > TeamSize;
        m_teamTab3.RootObject.IsActive = most > 2 * TeamSize;
        LightTeamTab(m_currentTeamIndex);
        Owner.Get<Animator>()?.SetTrigger(SHOW_UI_TRIGGER_NAME);
    }

    /// <summary>Whoever has seen enough clicks anywhere.</summary>
    protected override void OnUpdate()
    {
        if (m_show is not { IsDone: false } || !Input.AnyWentDown)
            return;
        m_show.Cancel();
        m_show = null;
        foreach (var row in Rows)
        {
            row.Owner.IsActive = true;
            row.FinishBars();
        }
        OnShown?.Invoke();
    }

    private void LightTeamTab(int teamIndex)
    {
        foreach (var (index, tab) in new[] { m_teamTab1, m_teamTab2, m_teamTab3 }.Index())
            tab.SetActive(index == teamIndex);
    }

    private void RecreateTeamEntries()
    {
        CreateTeamEntries(m_entryAnchor, m_teamEntryTID, m_playerTeam);
        CreateTeamEntries(m_enemyEntryAnchor, m_enemyTeamEntryTID, m_opponentTeam);
    }

    /// <summary>The best of a side, in any of its teams, has a full bar.</summary>
    private void CreateTeamEntries(EntryListElement anchor, int rowTID, IReadOnlyList<CombatantData?> side)
    {
        anchor.ClearEntries();
        var all = side.OfType<CombatantData>().ToList();
        var best = new CombatantStatistics(Most(one => one.m_damageDealt), Most(one => one.m_damageTaken), Most(one => one.m_healGiven));
        foreach (var fighter in side.Skip(m_currentTeamIndex * TeamSize).Take(TeamSize))
        {
            if (fighter is not { m_tid: not tid.NULL } || anchor.AddEntry<CombatSummaryTeamEntry>(rowTID) is not { } row)
                continue;
            row.Initialize(fighter, best);
            row.Owner.IsActive = false;
        }

        long Most(Func<CombatantData, long> count) => all.Select(count).DefaultIfEmpty().Max();
    }

    private void OnSwitchTeamClicked(int teamIndex)
    {
        if (m_switchingTeams || teamIndex == m_currentTeamIndex)
            return;
        (m_switchingTeams, m_currentTeamIndex) = (true, teamIndex);
        LightTeamTab(-1);
        Owner.Get<Animator>()?.SetTrigger(TOGGLE_TEAMS_ANIM_TRIGGER);
    }

    [AnimatorEvent]
    private void Animator_ShowCombatants()
    {
        m_show?.Cancel();
        m_show = StartRoutine(ShowCombatants());
    }

    [AnimatorEvent]
    private void Animator_TriggerTeamSwitch()
    {
        RecreateTeamEntries();
        LightTeamTab(m_currentTeamIndex);
        m_switchingTeams = false;
        Animator_ShowCombatants();
    }

    private IEnumerator ShowCombatants()
    {
        var rows = Rows;
        foreach (var row in rows)
        {
            row.Owner.IsActive = true;
            yield return Wait.RealSeconds(m_secondsBetweenCombatantEntrances);
        }
        yield return Wait.RealSeconds(m_delayAfterCombatantEntranceAnims);
        foreach (var row in rows)
        {
            row.FillBars(delay: 0, m_secondsBetweenStats);
            yield return Wait.RealSeconds(m_secondsBetweenCombatants);
        }
        OnShown?.Invoke();
    }
}
