namespace MORV.Client;

/// <summary>Shows a skill's rank, which is the number of its unlocked dice slots, and whether it has reached its highest level.</summary>
public sealed class SkillRankProgressionVisual : Component
{
    /// <summary>One for each rank from 1 upwards. Only the one for the skill's rank is shown.</summary>
    [FromLayout] private readonly List<SceneObject> m_progressionAnchors = [];

    [FromLayout] private readonly SceneObject? m_maxProgressionAnchor;

    public void Initialize(CombatantInstance? hero, CombatantSkillInstance? skill)
    {
        var rank = hero is null || skill is null ? 0 : ProgressOf(hero).NumSlotsUnlocked(skill.SkillIndex);
        Initialize(rank, skill is not null && IsSkillMaxLevel(skill.SaveData?.Progress, skill.Template.ProgressionMappingTID));
    }

    public void Initialize(int numSlotsUnlocked, bool isMax)
    {
        foreach (var (index, anchor) in m_progressionAnchors.Index())
            anchor.IsActive = index + 1 == numSlotsUnlocked;
        m_maxProgressionAnchor?.IsActive = isMax;
    }

    /// <summary>A skill without a table of levels has only one, so it's always at its highest level.</summary>
    public static bool IsSkillMaxLevel(ProgressionSaveData? progress, int mappingTID) =>
        ProgressionMappingTemplate.GetCostTable(mappingTID, ProgressionType.Level, Session.Loader)
            ?.GetCostByIndex((progress?.m_level ?? 0) + 1) is null;

    private static ProgressionSaveData ProgressOf(CombatantInstance hero) => hero.SaveData?.Progress
        ?? ProgressionMappingTemplate.CreateStartingProgress(hero.Template?.m_progressionMappingTID ?? tid.NULL, Session.Loader);
}
