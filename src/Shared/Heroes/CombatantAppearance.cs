namespace MORV.Shared;

/// <summary>The looks of a hero or an enemy, and its story.</summary>
public sealed class CombatantAppearance : AppearanceComponent
{
    public LocalizationText? m_loreText;
    [TemplateIDField] public int m_offscreenRendererTID;

    /// <summary>Its own row in team selection; 0 for the usual one.</summary>
    [TemplateIDField] public int m_overrideCharacterSelectEntry;

    /// <summary>Played when its wave arrives, which waits for it; 0 for none.</summary>
    [TemplateIDField(typeof(SkillSequenceTemplate))] public int m_spawnInSequenceTID;

    public bool m_useBossHealthBar;
}
