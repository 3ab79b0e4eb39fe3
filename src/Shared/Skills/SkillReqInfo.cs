namespace MORV.Shared;

/// <summary>One of a fighter's skills, with the slots for its dice.</summary>
public sealed class SkillReqInfo : AutoPropertyBase
{
    [TemplateIDField(typeof(SkillTemplate), Required = true)] private readonly int m_skillTID;
    private readonly List<DiceSlotInfo> m_diceSlots = [];

    public int SkillTID => m_skillTID;
    public int SlotCount => m_diceSlots.Count;
    public IReadOnlyList<DiceSlotInfo> SlotInfos => m_diceSlots;

    public DiceSlotInfo? GetSlotInfo(int index) => m_diceSlots.ElementAtOrDefault(index);

    public bool IsLocked(CombatantSaveData? owner) => IsLocked(owner?.Progress);

    /// <summary>A skill is locked as long as its first slot is. Skills without slots, as most enemies have, are never locked.</summary>
    public bool IsLocked(ProgressionSaveData? progress) =>
        progress == null || (m_diceSlots.Count > 0 && m_diceSlots[0].IsLocked(progress));

    public bool HasDiceSlotsUnlockableByLevelUp(CombatantSaveData? owner) =>
        m_diceSlots.Exists(slot => slot.IsLocked(owner) && slot.IsUnlockableByLevelUp(owner));

    public int GetUnlockedSlotCount(CombatantSaveData? owner)
    {
        var skillIndex = owner?.GetSkillIndex(m_skillTID) ?? -1;
        return m_diceSlots.Index()
            .Count(slot => !slot.Item.IsLocked(owner) && DiceSlotInfo.IsPurchased(owner, skillIndex, slot.Index));
    }

    /// <summary>Creates the save data with which a new hero starts. Returns null if the skill can't be loaded.</summary>
    public SkillSaveData? CreateSaveData(GameSession session)
    {
        if (session.Loader.LoadAsset<SkillTemplate>(m_skillTID) is not { } skill)
            return null;

        return new SkillSaveData(m_skillTID,
            ProgressionMappingTemplate.CreateStartingProgress(skill.ProgressionMappingTID, session.Loader));
    }
}
