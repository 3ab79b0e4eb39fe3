namespace MORV.Shared;

/// <summary>A place on a hero for one piece of gear: what fits, and when it opens.</summary>
[DataSheetObject(AllFields = true)]
public sealed class GearSlotInfo : ISlotInfo
{
    /// <summary>An item must carry all of them.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_slotDescriptors = [];

    public int m_unlockLevel;
    public int m_unlockRank;

    public IReadOnlyList<int> SlotDescriptors => m_slotDescriptors;
    public int UnlockLevelDisplay => m_unlockLevel + 1;
    public int RequiredRankDisplay => m_unlockRank + 1;

    public bool IsLocked(CombatantSaveData? combatant) =>
        combatant is null || combatant.Progress.m_level < m_unlockLevel || combatant.Progress.m_stars < m_unlockRank;
}

/// <summary>A place on a hero that opens with level and rank, both as screens count them.</summary>
public interface ISlotInfo
{
    int UnlockLevelDisplay { get; }
    int RequiredRankDisplay { get; }

    bool IsLocked(CombatantSaveData? combatant);
}
