namespace MORV.Shared;

/// <summary>Compares the progress of one of the player's heroes. A hero whom the player doesn't have counts as 0.</summary>
public sealed class CombatantIsAtProgressRequirement : ReqNumericT<int>
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;
    private readonly ProgressionType m_forProgression;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.Session?.GetOwnedHero(m_combatantTID)?.Progress.GetProgress(m_forProgression) ?? 0;
}

/// <summary>Compares the progress of the gear that a hero wears in a slot. An empty slot counts as 0.</summary>
public sealed class CombatantGearIsAtProgressRequirement : ReqNumericT<int>
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;
    private readonly int m_slotIndex;
    private readonly ProgressionType m_forProgression;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.FindGear(m_combatantTID, m_slotIndex)?.Progress.GetProgress(m_forProgression) ?? 0;
}

/// <summary>Compares the progress of the die in a slot of a hero's skill. An empty slot counts as 0.</summary>
public sealed class CombatantDiceIsAtProgressRequirement : ReqNumericT<int>
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;
    [TemplateIDField(typeof(SkillTemplate), Required = true)] private readonly int m_skillTID;
    private readonly int m_slotIndex;
    private readonly ProgressionType m_forProgression;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.FindDie(m_combatantTID, m_skillTID, m_slotIndex)?.Progress.GetProgress(m_forProgression) ?? 0;
}

/// <summary>Met if a certain die is in a slot of a hero's skill.</summary>
public sealed class CombatantDiceSlotIsItemRequirement : Requirement
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;
    [TemplateIDField(typeof(SkillTemplate), Required = true)] private readonly int m_skillTID;
    private readonly int m_slotIndex;
    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] private readonly int m_itemTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.FindDie(m_combatantTID, m_skillTID, m_slotIndex)?.ItemTID == m_itemTID;
}

/// <summary>Met if a hero wears something in a slot.</summary>
public sealed class CombatantGearSlotFilledRequirement : Requirement
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;
    private readonly int m_slotIndex;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        !InventoryHelpers.IsBadInventoryID(participant.Session?.GetOwnedHero(m_combatantTID)?.GetEquippedItem(m_slotIndex));
}

/// <summary>Met if a hero is in the board team.</summary>
public sealed class CombatantIsOnTeamRequirement : Requirement
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null && m_combatantTID != tid.NULL;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session?.GetOwnedHero(m_combatantTID) is { } hero && participant.Session.BoardTeam.Contains(hero.InventoryID);
}

internal static class WornItems
{
    public static ItemSaveData? FindGear(this EventParticipant participant, int combatantTID, int slotIndex) =>
        participant.Find(participant.Session?.GetOwnedHero(combatantTID)?.GetEquippedItem(slotIndex));

    public static ItemSaveData? FindDie(this EventParticipant participant, int combatantTID, int skillTID, int slotIndex) =>
        participant.Find(
            participant.Session?.GetOwnedHero(combatantTID)?.GetSkillSaveData(skillTID)?.GetEquippedItem(slotIndex));

    private static ItemSaveData? Find(this EventParticipant participant, string? inventoryID) =>
        InventoryHelpers.IsBadInventoryID(inventoryID) ? null : participant.Session?.GetItemSaveData(inventoryID);
}
