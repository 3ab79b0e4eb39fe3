namespace MORV.Client;

// For a fight in which several teams go one after the other: a tab for each.
public partial class CharacterSelectionUI
{
    private const string TOGGLE_TEAMS_ANIM_TRIGGER = "tToggleTeam";

    private readonly SceneObject? m_teamTabs;
    private readonly QuickTab? m_teamTab1, m_teamTab2, m_teamTab3;

    private int m_currentTeamIndex;
    private bool m_switchingTeams;

    private IEnumerable<QuickTab> TeamTabs => new[] { m_teamTab1, m_teamTab2, m_teamTab3 }.OfType<QuickTab>();

    private void ShowTeamTabs()
    {
        m_teamTabs?.IsActive = InitInfo.TeamCount > 1;
        m_teamTab3?.RootObject.IsActive = InitInfo.TeamCount > 2;
        LightTeamTab(m_currentTeamIndex);
    }

    private void LightTeamTab(int teamIndex)
    {
        foreach (var (index, tab) in TeamTabs.Index())
            tab.SetActive(index == teamIndex);
    }

    /// <summary>The old team leaves the table before the new one comes.</summary>
    private void OnSwitchTeamClicked(int teamIndex)
    {
        if (m_switchingTeams || teamIndex == m_currentTeamIndex)
            return;
        (m_switchingTeams, m_currentTeamIndex) = (true, teamIndex);
        LightTeamTab(-1);
        Owner.Get<Animator>()?.SetTrigger(TOGGLE_TEAMS_ANIM_TRIGGER);
    }

    [AnimatorEvent]
    private void Animator_TriggerTeamSwitch()
    {
        if (m_initInfo is not null)
            Refresh();
        LightTeamTab(m_currentTeamIndex);
        m_switchingTeams = false;
    }
}

/// <summary>A tab that is lit or not, and leaves it to its screen what that means.</summary>
public sealed class QuickTab : Component
{
    private readonly SceneObject m_on = null!, m_off = null!;

    public SceneObject RootObject => Owner;

    public void SetActive(bool active) => (m_on.IsActive, m_off.IsActive) = (active, !active);
}
