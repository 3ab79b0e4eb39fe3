namespace MORV.Client;

/// <summary>A level that a skill can still reach: by how much its values grow there, and the dice places that it asks for.</summary>
public sealed class SkillUpgradePreviewEntry : Component
{
    private readonly Label m_skillLevelText = null!, m_skillPreviewDescText = null!, m_requiredRankText = null!;
    private readonly SceneObject m_lockedAnchor = null!, m_chosenAnchor = null!;

    public static MadlibBlock? GetMadlibs(SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData previous)
    {
        var (values, before) = (skill.GetArgDict(Session, progress), skill.GetArgDict(Session, previous));
        if (values.Count != before.Count)
            return null;

        var gains = new MadlibBlock();
        foreach (var (key, value) in values)
        {
            switch (value, before.GetValueOrDefault(key))
            {
                case (int now, int was): gains.AddArg(key, now - was); break;
                case (float now, float was): gains.AddArg(key, now - was); break;
            }
        }
        return gains;
    }

    /// <param name="previous">The level before.</param>
    public void Initialize(
        SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData previous, int requiredSlots, bool isLocked)
    {
        m_skillPreviewDescText.SetText(skill.Appearance?.GetPreviewDescForProgression(progress), GetMadlibs(skill, progress, previous));
        m_skillLevelText.SetMadlibArgs("AMT", progress.LevelDisplay);
        m_requiredRankText.SetMadlibArgs("AMT", requiredSlots);
        m_skillPreviewDescText.Color = m_skillLevelText.Color = Theme.Color(isLocked ? "creamFaint" : "cream");
        m_lockedAnchor.IsActive = isLocked;
    }

    /// <summary>It is among the levels to buy.</summary>
    public void SetChosen(bool isChosen) => m_chosenAnchor.IsActive = isChosen;
}
