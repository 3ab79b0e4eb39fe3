namespace MORV.Shared;

/// <summary>A slot for a die in a hero's skill. It requires a certain level and rank, and must be bought.</summary>
public sealed class DiceSlotInfo : AutoPropertyBase, ISlotInfo
{
    public int m_unlockLevel;
    public int m_unlockRank;

    /// <summary>The die that comes with the slot; 0 for none.</summary>
    [TemplateIDField(typeof(InventoryItemTemplate))] public int m_equipOnUnlockItemTID;

    public int UnlockLevelDisplay => m_unlockLevel + 1;
    public int RequiredRankDisplay => m_unlockRank + 1;

    public static bool IsPurchased(CombatantSaveData? hero, int skillIndex, int slotIndex) =>
        skillIndex == MORVConsts.INVALID_INDEX || slotIndex == MORVConsts.INVALID_INDEX
        || hero?.Progress.IsSkillSlotUnlocked(skillIndex, slotIndex) == true;

    public bool IsLocked(CombatantSaveData? hero) => IsLocked(hero?.Progress);

    public bool IsLocked(ProgressionSaveData? progress) =>
        progress is null || progress.m_level < m_unlockLevel || progress.HeroRank < m_unlockRank;

    public bool IsUnlockableByLevelUp(CombatantSaveData? hero) =>
        hero is not null && hero.Progress.m_level < m_unlockLevel && hero.Progress.HeroRank >= m_unlockRank;

    public bool IsSkillLocked(CombatantSaveData? hero, int skillIndex, int slotIndex) =>
        IsLocked(hero) || !hero!.Progress.IsSkillSlotUnlocked(skillIndex, slotIndex);
}
