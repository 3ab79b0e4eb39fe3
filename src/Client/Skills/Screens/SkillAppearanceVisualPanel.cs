namespace MORV.Client;

/// <summary>Describes a skill at one of its levels.</summary>
public sealed class SkillAppearanceVisualPanel : AppearanceVisualPanel
{
    private ProgressionSaveData? m_progress;

    /// <param name="progress">Null for its first level.</param>
    public void Initialize(AppearanceComponent? appearance, ProgressionSaveData? progress, MadlibBlock? descriptionBlock)
    {
        m_progress = progress;
        Initialize(appearance, descriptionBlock);
    }

    protected override LocalizationText? GetDescription(AppearanceComponent? appearance) =>
        appearance is SkillAppearance skill ? skill.GetDescForProgression(m_progress) : base.GetDescription(appearance);
}
