namespace MORV.Shared;

/// <summary>A gear slot of a hero: which items fit, and when it is unlocked.</summary>
[DataSheetObject(AllFields = true)]
public sealed class GearSlotInfo : AutoPropertyBase, ISlotInfo
{
    /// <summary>Descriptors that an item must all have.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_slotDescriptors = [];

    public int m_unlockLevel;
    public int m_unlockRank;

    public IReadOnlyList<int> SlotDescriptors => m_slotDescriptors;
    public int UnlockLevelDisplay => m_unlockLevel + 1;
    public int RequiredRankDisplay => m_unlockRank + 1;

    public bool IsLocked(CombatantSaveData? combatant) =>
        combatant is null || combatant.Progress.m_level < m_unlockLevel || combatant.Progress.m_stars < m_unlockRank;
}

/// <summary>A slot of a hero that is unlocked by level and rank, both counted from 1.</summary>
public interface ISlotInfo
{
    [PublicAPI] int UnlockLevelDisplay { get; }
    [PublicAPI] int RequiredRankDisplay { get; }

    bool IsLocked(CombatantSaveData? combatant);
}
