namespace MORV.Client;

/// <summary>One hero of the team at the foot of the hub.</summary>
public sealed class HomeTeamEntry : Component
{
    private readonly Image m_portrait = null!;
    private readonly Label m_name = null!;
    private readonly Label m_level = null!;

    private AppearanceComponent? m_appearance;

    public void Initialize(AppearanceComponent appearance, int level)
    {
        m_appearance = appearance;
        m_portrait.ApplySprite(appearance.SpriteTID);
        m_name.SetText(appearance.Name);
        m_level.SetText("HOME_HERO_LEVEL", MadlibBlock.With("AMT", level));
    }

    private void OnClicked() => Tooltip.Show(Owner, m_appearance?.Name, m_appearance?.Desc);
}
