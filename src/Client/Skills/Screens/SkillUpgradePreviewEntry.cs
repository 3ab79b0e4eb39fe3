namespace MORV.Client;

/// <summary>A level that a skill can still reach: by how much its values grow there, and the dice slots that it asks for.</summary>
public sealed class SkillUpgradePreviewEntry : Component
{
    private readonly Label m_skillLevelText = null!, m_skillPreviewDescText = null!, m_requiredRankText = null!;
    private readonly SceneObject m_lockedAnchor = null!, m_chosenAnchor = null!;

    public void Initialize(
        SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData previous, int requiredSlots,
        bool isLocked, bool isChosen)
    {
        m_skillLevelText.SetNumber(progress.LevelDisplay);
        m_skillPreviewDescText.SetText(
            skill.Appearance?.GetPreviewDescForProgression(progress), GetMadlibs(skill, progress, previous));
        m_skillPreviewDescText.Color = m_skillLevelText.Color = Theme.Color(isLocked ? "creamFaint" : "cream");
        m_requiredRankText.SetText("SHEET_NEEDS_SLOTS", MadlibBlock.With("AMT", requiredSlots));
        (m_lockedAnchor.IsActive, m_chosenAnchor.IsActive) = (isLocked, isChosen);
    }

    private static MadlibBlock GetMadlibs(SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData previous)
    {
        var (before, gains) = (skill.GetArgDict(GameManager.Session, previous), new MadlibBlock());
        foreach (var (key, value) in skill.GetArgDict(GameManager.Session, progress))
        {
            switch (value, before.GetValueOrDefault(key))
            {
                case (int now, int was): gains.AddArg(key, now - was); break;
                case (float now, float was): gains.AddArg(key, now - was); break;
            }
        }
        return gains;
    }
}
