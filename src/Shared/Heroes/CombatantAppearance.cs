namespace MORV.Shared;

/// <summary>The appearance of a hero or an enemy, and its story.</summary>
public sealed class CombatantAppearance : AppearanceComponent
{
    public LocalizationText? m_loreText;
    [TemplateIDField] public int m_offscreenRendererTID;

    /// <summary>Replaces the usual entry in the team selection; 0 for none.</summary>
    [TemplateIDField] public int m_overrideCharacterSelectEntry;

    /// <summary>The sequence that is played when the fighter arrives with its wave. The battle waits for its end. 0 for none.</summary>
    [TemplateIDField(typeof(SkillSequenceTemplate))] public int m_spawnInSequenceTID;

    public bool m_useBossHealthBar;
}
