namespace MORV.Client;

/// <summary>Filters gear by slot and stats. An item must fit any of the selected slots, and have all of the selected stats.</summary>
public sealed class GearInventoryFilterPanel : InventoryFilterPanel
{
    [TemplateIDField] private readonly int m_headDescriptorTID, m_chestDescriptorTID, m_glovesDescriptorTID, m_ringDescriptorTID;
    [TemplateIDField] private readonly int m_weaponDescriptorTID, m_legsDescriptorTID, m_feetDescriptorTID, m_amuletDescriptorTID;

    // The descriptors of stats. If the game doesn't have a stat, it has neither a descriptor nor a toggle.
    [TemplateIDField] private readonly int m_healthDescriptorTID, m_shieldsDescriptorTID, m_shieldEnergyDescriptorTID;
    [TemplateIDField] private readonly int m_attackDescriptorTID, m_defenseDescriptorTID, m_accuracyDescriptorTID;
    [TemplateIDField] private readonly int m_resistanceDescriptorTID, m_speedDescriptorTID;
    [TemplateIDField] private readonly int m_critChanceDescriptorTID, m_critDamageDescriptorTID;

    private readonly List<int> m_slotDescriptors = [], m_statDescriptors = [];

    public override bool ShouldDisplayItem(InventoryItemEntry.EntryInitData? itemData) => base.ShouldDisplayItem(itemData)
        && (m_slotDescriptors.Count == 0 || m_slotDescriptors.Exists(itemData!.ContainsDescriptor))
        && m_statDescriptors.TrueForAll(itemData!.ContainsStat);

    public override void ResetFilter(bool applyFilter)
    {
        base.ResetFilter(applyFilter: false);
        m_slotDescriptors.Clear();
        m_statDescriptors.Clear();
        if (applyFilter)
            OnFilterChanged();
    }

    private void OnToggleSlot(int slotDescriptorTID) => Flip(m_slotDescriptors, slotDescriptorTID);

    private void OnToggleStat(int statDescriptorTID) => Flip(m_statDescriptors, statDescriptorTID);

    private void OnToggleHead() => OnToggleSlot(m_headDescriptorTID);

    private void OnToggleChest() => OnToggleSlot(m_chestDescriptorTID);

    private void OnToggleGloves() => OnToggleSlot(m_glovesDescriptorTID);

    private void OnToggleRing() => OnToggleSlot(m_ringDescriptorTID);

    private void OnToggleWeapon() => OnToggleSlot(m_weaponDescriptorTID);

    private void OnToggleLegs() => OnToggleSlot(m_legsDescriptorTID);

    private void OnToggleFeet() => OnToggleSlot(m_feetDescriptorTID);

    private void OnToggleAmulet() => OnToggleSlot(m_amuletDescriptorTID);

    private void OnToggleHealth() => OnToggleStat(m_healthDescriptorTID);

    private void OnToggleShields() => OnToggleStat(m_shieldsDescriptorTID);

    private void OnToggleShieldEnergy() => OnToggleStat(m_shieldEnergyDescriptorTID);

    private void OnToggleAttack() => OnToggleStat(m_attackDescriptorTID);

    private void OnToggleDefense() => OnToggleStat(m_defenseDescriptorTID);

    private void OnToggleAccuracy() => OnToggleStat(m_accuracyDescriptorTID);

    private void OnToggleResistance() => OnToggleStat(m_resistanceDescriptorTID);

    private void OnToggleSpeed() => OnToggleStat(m_speedDescriptorTID);

    private void OnToggleCritChance() => OnToggleStat(m_critChanceDescriptorTID);

    private void OnToggleCritDamage() => OnToggleStat(m_critDamageDescriptorTID);
}
