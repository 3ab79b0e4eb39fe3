namespace MORV.Shared;

/// <summary>The looks of a hero or an enemy, and its story.</summary>
public sealed class CombatantAppearance : AppearanceComponent
{
    public LocalizationText? m_loreText;
    [TemplateIDField] public int m_offscreenRendererTID;

    /// <summary>Its own row in team selection; 0 for the usual one.</summary>
    [TemplateIDField] public int m_overrideCharacterSelectEntry;

    public bool m_useBossHealthBar;
}
