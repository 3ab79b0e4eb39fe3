namespace MORV.Client;

/// <summary>
/// The tabs for a fight in which several teams follow one another, with one tab for each. The screen's animator removes the old team and
/// reports when the new one can appear; until then, no other tab can be selected.
/// </summary>
public sealed class TeamTabs : Component
{
    private const string TOGGLE_TEAMS_ANIM_TRIGGER = "tToggleTeam";

    [FromLayout] private readonly QuickTab m_teamTab1 = null!, m_teamTab2 = null!, m_teamTab3 = null!;

    private bool m_switchingTeams;

    /// <summary>The selected team, counted from 0.</summary>
    public int CurrentTeamIndex { get; private set; }

    /// <summary>Shows a tab for each team, or none if there is only one team.</summary>
    public void Initialize(int teamCount, int currentTeamIndex = 0)
    {
        CurrentTeamIndex = currentTeamIndex;
        Owner.IsActive = teamCount > 1;
        m_teamTab3.RootObject.IsActive = teamCount > 2;
        OnTeamSwitched();
    }

    /// <summary>Called by the screen once the new team is in place.</summary>
    public void OnTeamSwitched()
    {
        m_switchingTeams = false;
        Light(CurrentTeamIndex);
    }

    [FromLayout]
    public void OnSwitchTeamClicked(int teamIndex)
    {
        if (m_switchingTeams)
            return;
        m_switchingTeams = true;
        CurrentTeamIndex = teamIndex;
        Light(-1);
        Owner.GetAbove<Animator>()?.SetTrigger(TOGGLE_TEAMS_ANIM_TRIGGER);
    }

    private void Light(int teamIndex)
    {
        foreach (var (index, tab) in new[] { m_teamTab1, m_teamTab2, m_teamTab3 }.Index())
            tab.SetActive(index == teamIndex);
    }
}

/// <summary>A tab that can be highlighted. What the highlight means is up to its screen.</summary>
public sealed class QuickTab : Component
{
    [FromLayout] private readonly SceneObject m_on = null!, m_off = null!;

    public SceneObject RootObject => Owner;

    public void SetActive(bool active)
    {
        m_on.IsActive = active;
        m_off.IsActive = !active;
    }
}
