namespace MORV.Client;

/// <summary>Filters gear by slot and stats. An item must fit any of the selected slots, and have all of the selected stats.</summary>
public sealed class GearInventoryFilterPanel : InventoryFilterPanel
{
    [FromLayout, TemplateIDField] private readonly int m_headDescriptorTID, m_chestDescriptorTID, m_glovesDescriptorTID, m_ringDescriptorTID;
    [FromLayout, TemplateIDField] private readonly int m_weaponDescriptorTID, m_legsDescriptorTID, m_feetDescriptorTID, m_amuletDescriptorTID;

    // The descriptors of stats. If the game doesn't have a stat, it has neither a descriptor nor a toggle.
    [FromLayout, TemplateIDField] private readonly int m_healthDescriptorTID, m_shieldsDescriptorTID, m_shieldEnergyDescriptorTID;
    [FromLayout, TemplateIDField] private readonly int m_attackDescriptorTID, m_defenseDescriptorTID, m_accuracyDescriptorTID;
    [FromLayout, TemplateIDField] private readonly int m_resistanceDescriptorTID, m_speedDescriptorTID;
    [FromLayout, TemplateIDField] private readonly int m_critChanceDescriptorTID, m_critDamageDescriptorTID;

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

    public void OnToggleSlot(int slotDescriptorTID) => Flip(m_slotDescriptors, slotDescriptorTID);

    public void OnToggleStat(int statDescriptorTID) => Flip(m_statDescriptors, statDescriptorTID);

    [FromLayout]
    public void OnToggleHead() => OnToggleSlot(m_headDescriptorTID);

    [FromLayout]
    public void OnToggleChest() => OnToggleSlot(m_chestDescriptorTID);

    [FromLayout]
    public void OnToggleGloves() => OnToggleSlot(m_glovesDescriptorTID);

    [FromLayout]
    public void OnToggleRing() => OnToggleSlot(m_ringDescriptorTID);

    [FromLayout]
    public void OnToggleWeapon() => OnToggleSlot(m_weaponDescriptorTID);

    [FromLayout]
    public void OnToggleLegs() => OnToggleSlot(m_legsDescriptorTID);

    [FromLayout]
    public void OnToggleFeet() => OnToggleSlot(m_feetDescriptorTID);

    [FromLayout]
    public void OnToggleAmulet() => OnToggleSlot(m_amuletDescriptorTID);

    [FromLayout]
    public void OnToggleHealth() => OnToggleStat(m_healthDescriptorTID);

    [PublicAPI]
    public void OnToggleShields() => OnToggleStat(m_shieldsDescriptorTID);

    [PublicAPI]
    public void OnToggleShieldEnergy() => OnToggleStat(m_shieldEnergyDescriptorTID);

    [FromLayout]
    public void OnToggleAttack() => OnToggleStat(m_attackDescriptorTID);

    [FromLayout]
    public void OnToggleDefense() => OnToggleStat(m_defenseDescriptorTID);

    [FromLayout]
    public void OnToggleAccuracy() => OnToggleStat(m_accuracyDescriptorTID);

    [FromLayout]
    public void OnToggleResistance() => OnToggleStat(m_resistanceDescriptorTID);

    [FromLayout]
    public void OnToggleSpeed() => OnToggleStat(m_speedDescriptorTID);

    [FromLayout]
    public void OnToggleCritChance() => OnToggleStat(m_critChanceDescriptorTID);

    [FromLayout]
    public void OnToggleCritDamage() => OnToggleStat(m_critDamageDescriptorTID);
}
