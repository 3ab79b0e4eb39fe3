namespace MORV.Client;

/// <summary>The heading above the members with the same role. A click hides or shows them.</summary>
public sealed class GuildMemberListDividerEntry : Component
{
    [FromLayout] private readonly SceneObject m_expandButton = null!, m_hideButton = null!;

    public bool IsToggled { get; private set; } = true;

    public List<GuildMemberEntry> MemberEntries { get; } = [];

    public void Initialize() => Show(true);

    [FromLayout]
    public void OnToggleClicked() => Show(!IsToggled);

    private void Show(bool isToggled)
    {
        IsToggled = isToggled;
        m_expandButton.IsActive = !isToggled;
        m_hideButton.IsActive = isToggled;
        MemberEntries.ForEach(entry => entry.Owner.IsActive = isToggled);
    }
}
