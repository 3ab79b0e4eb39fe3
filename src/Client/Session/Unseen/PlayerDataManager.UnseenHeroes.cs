namespace MORV.Client;

// What is new about a hero: empty slots for which the player has gear or a die, and levels that can be bought.
public sealed partial class PlayerDataManager
{
    /// <summary>By the hero's inventory id.</summary>
    private readonly Dictionary<string, CombatantEmptySlotsChanges> m_queuedCombatantEmptySlotsToMarkSeen = [];

    private readonly SeenQueue<string> m_queuedAvailableCombatantLevelUpsToMarkSeen = [];

    private BooleanOrdinal m_pauseLevelUpMarkSeen;

    public static event Action? OnUnseenSlotUpdated;

    /// <summary>Reference-counted: everyone who sets it must clear it again. Meanwhile, level-up marks are only sent along with others.</summary>
    public bool PauseLevelUpMarkSeen { get => m_pauseLevelUpMarkSeen.Value; set => m_pauseLevelUpMarkSeen.Value = value; }

    /// <param name="into">Cleared first.</param>
    public void GetCombatantEmptyGearSlotAlerts(CombatantSaveData? combatant, List<int> into)
    {
        into.Clear();
        if (combatant is null)
            return;
        var queued = m_queuedCombatantEmptySlotsToMarkSeen.GetValueOrDefault(combatant.InventoryID)?.GearSlotsToMarkViewed;
        into.AddRange(combatant.m_emptyGearSlotAlerts.Where(slot => queued?.Contains(slot) != true));
    }

    /// <inheritdoc cref="GetCombatantEmptyGearSlotAlerts"/>
    [PublicAPI]
    public void GetCombatantEmptyDiceSlotAlertIndices(string inventoryID, int skillTID, List<int> into) =>
        GetCombatantEmptyDiceSlotAlertIndices(Session.GetCombatantSaveData(inventoryID), skillTID, into);

    /// <inheritdoc cref="GetCombatantEmptyGearSlotAlerts"/>
    public void GetCombatantEmptyDiceSlotAlertIndices(CombatantSaveData? combatant, int skillTID, List<int> into)
    {
        into.Clear();
        if (combatant?.GetSkillSaveData(skillTID) is not { } skill)
            return;
        var queued = m_queuedCombatantEmptySlotsToMarkSeen.GetValueOrDefault(combatant.InventoryID)?.SkillSlotsToMarkViewed;
        into.AddRange(skill.m_emptySlotAlerts.Where(slot => queued?.Contains(SkillSaveData.GetSlotAlertID(skillTID, slot)) != true));
    }

    public void MarkCombatantEmptyGearSlotAlertSeen(string inventoryID, int slot)
    {
        if (Session.GetCombatantSaveData(inventoryID) is not { } hero)
            return;
        if (hero.ShowEmptyGearSlotAlert(slot))
            QueuedSlotsOf(inventoryID).GearSlotsToMarkViewed.Enqueue(slot);
        OnUnseenSlotUpdated?.Invoke();
    }

    public void MarkCombatantEmptyDiceSlotAlertSeen(string inventoryID, int skillTID, int slot)
    {
        if (Session.GetCombatantSaveData(inventoryID) is not { } hero)
            return;
        if (hero.ShowEmptyDiceSlotAlert(skillTID, slot))
            QueuedSlotsOf(inventoryID).SkillSlotsToMarkViewed.Enqueue(SkillSaveData.GetSlotAlertID(skillTID, slot));
        OnUnseenSlotUpdated?.Invoke();
    }

    public bool IsCombatantLevelUpUnseen(string invId) => !m_queuedAvailableCombatantLevelUpsToMarkSeen.Contains(invId)
        && Session.GetCombatantSaveData(invId) is { } hero && hero.Progress.m_level >= hero.m_highestPurchaseableLevelSeen;

    public void MarkCombatantLevelUpSeen(string invId)
    {
        if (!InventoryHelpers.IsBadInventoryID(invId))
            m_queuedAvailableCombatantLevelUpsToMarkSeen.Enqueue(invId);
    }

    private CombatantEmptySlotsChanges QueuedSlotsOf(string inventoryID) =>
        m_queuedCombatantEmptySlotsToMarkSeen.GetValueOrDefault(inventoryID) ?? (m_queuedCombatantEmptySlotsToMarkSeen[inventoryID] = new());

    /// <summary>The empty slots of one hero that the player has seen.</summary>
    private sealed class CombatantEmptySlotsChanges
    {
        public SeenQueue<int> GearSlotsToMarkViewed { get; } = [];

        /// <summary>In the format of <see cref="SkillSaveData.GetSlotAlertID"/>.</summary>
        public SeenQueue<string> SkillSlotsToMarkViewed { get; } = [];
    }
}
