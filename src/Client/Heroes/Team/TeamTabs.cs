namespace MORV.Client;

/// <summary>
/// For a fight in which several teams go one after the other: a tab for each. The screen's animator takes the old team away and
/// says when the new one can come; until then no other tab can be chosen.
/// </summary>
public sealed class TeamTabs : Component
{
    private const string TOGGLE_TEAMS_ANIM_TRIGGER = "tToggleTeam";

    private readonly QuickTab m_teamTab1 = null!, m_teamTab2 = null!, m_teamTab3 = null!;

    private bool m_switchingTeams;

    /// <summary>From 0.</summary>
    public int CurrentTeamIndex { get; private set; }

    /// <summary>A single team has none.</summary>
    public void Initialize(int teamCount, int currentTeamIndex = 0)
    {
        CurrentTeamIndex = currentTeamIndex;
        Owner.IsActive = teamCount > 1;
        m_teamTab3.RootObject.IsActive = teamCount > 2;
        OnTeamSwitched();
    }

    /// <summary>The new team stands there.</summary>
    public void OnTeamSwitched()
    {
        m_switchingTeams = false;
        Light(CurrentTeamIndex);
    }

    private void OnSwitchTeamClicked(int teamIndex)
    {
        if (m_switchingTeams || teamIndex == CurrentTeamIndex)
            return;
        (m_switchingTeams, CurrentTeamIndex) = (true, teamIndex);
        Light(-1);
        Owner.GetAbove<Animator>()?.SetTrigger(TOGGLE_TEAMS_ANIM_TRIGGER);
    }

    private void Light(int teamIndex)
    {
        foreach (var (index, tab) in new[] { m_teamTab1, m_teamTab2, m_teamTab3 }.Index())
            tab.SetActive(index == teamIndex);
    }
}

/// <summary>A tab that is lit or not, and leaves it to its screen what that means.</summary>
public sealed class QuickTab : Component
{
    private readonly SceneObject m_on = null!, m_off = null!;

    public SceneObject RootObject => Owner;

    public void SetActive(bool active) => (m_on.IsActive, m_off.IsActive) = (active, !active);
}
