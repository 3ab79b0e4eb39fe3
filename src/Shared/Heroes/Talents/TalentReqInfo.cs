namespace MORV.Shared;

/// <summary>A passive talent of a hero or an enemy, and its requirements.</summary>
public sealed class TalentReqInfo : AutoPropertyBase
{
    [TemplateIDField(typeof(TalentTemplate), Required = true)] public int m_talentTID;
    public bool m_showInUI = true;
    public int m_unlockLevel;
    public int m_unlockRank;

    public bool IsLocked(CombatantInstance? fighter)
    {
        if (fighter is not { Template: { } template, ProgressState: { } progress })
            return true;
        if (progress.m_level < m_unlockLevel || progress.m_stars < m_unlockRank)
            return true;
        return !fighter.IsGivenPassives && template.GetPassiveUnlockCost(progress) is not null;
    }
}
