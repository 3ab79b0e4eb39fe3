namespace MORV.Shared;

/// <summary>A skill's name and icon, and its description at each level.</summary>
public sealed class SkillAppearance : AppearanceComponent
{
    public List<LocalizationText?> m_perLevelDesc = [];

    /// <summary>What each level adds, for the upgrade screen.</summary>
    public List<LocalizationText?> m_perLevelPreviewDesc = [];

    public LocalizationText? GetDescForProgression(ProgressionSaveData? progress) => GetDescForLevel(progress?.m_level ?? 0);

    public LocalizationText? GetDescForLevel(int level) => GetLocStringForLevel(level, m_perLevelDesc, Desc);

    public LocalizationText? GetPreviewDescForProgression(ProgressionSaveData? progress) =>
        GetPreviewDescForLevel(progress?.m_level ?? 0);

    public LocalizationText? GetPreviewDescForLevel(int level) => GetLocStringForLevel(level, m_perLevelPreviewDesc, null);

    private static LocalizationText? GetLocStringForLevel(int level, List<LocalizationText?> texts, LocalizationText? otherwise)
    {
        if (texts.Count == 0)
            return otherwise;
        if (level < 0)
            return texts[0];
        var text = texts[Math.Min(level, texts.Count - 1)];
        return text.IsNullOrEmpty() ? otherwise : text;
    }
}
