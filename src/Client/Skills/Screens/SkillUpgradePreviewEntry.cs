namespace MORV.Client;

/// <summary>A level that a skill can still reach: how much its values increase there, and how many dice slots it requires.</summary>
public sealed class SkillUpgradePreviewEntry : Component
{
    [FromLayout] private readonly Label m_skillLevelText = null!, m_skillPreviewDescText = null!, m_requiredRankText = null!;
    [FromLayout] private readonly SceneObject m_lockedAnchor = null!, m_chosenAnchor = null!;

    public static MadlibBlock? GetMadlibs(SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData previous)
    {
        var values = skill.GetArgDict(Session, progress);
        var before = skill.GetArgDict(Session, previous);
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

    /// <param name="previous">The progress at the level before.</param>
    public void Initialize(
        SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData previous, int requiredSlots, bool isLocked)
    {
        m_skillPreviewDescText.SetText(skill.Appearance?.GetPreviewDescForProgression(progress), GetMadlibs(skill, progress, previous));
        m_skillLevelText.SetMadlibArgs("AMT", progress.LevelDisplay);
        m_requiredRankText.SetMadlibArgs("AMT", requiredSlots);
        m_skillPreviewDescText.Color = m_skillLevelText.Color = Theme.Color(isLocked ? "creamFaint" : "cream");
        m_lockedAnchor.IsActive = isLocked;
    }

    /// <summary>Shows whether it's one of the levels to be bought.</summary>
    public void SetChosen(bool isChosen) => m_chosenAnchor.IsActive = isChosen;
}
