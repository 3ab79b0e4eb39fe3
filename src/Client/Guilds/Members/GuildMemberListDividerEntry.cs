namespace MORV.Client;

/// <summary>The heading over the members of one role. A click folds them away, and brings them back.</summary>
public sealed class GuildMemberListDividerEntry : Component
{
    private readonly SceneObject m_expandButton = null!, m_hideButton = null!;

    public bool IsToggled { get; private set; } = true;

    public List<GuildMemberEntry> MemberEntries { get; } = [];

    public void Initialize() => Show(true);

    public void OnToggleClicked() => Show(!IsToggled);

    private void Show(bool isToggled)
    {
        IsToggled = isToggled;
        (m_expandButton.IsActive, m_hideButton.IsActive) = (!isToggled, isToggled);
        MemberEntries.ForEach(entry => entry.Owner.IsActive = isToggled);
    }
}
