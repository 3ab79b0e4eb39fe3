namespace MORV.Client;

/// <summary>The player's dice, by the kind of skill that takes them.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    public override Type ItemType => typeof(DieTypeComponent);

    public override List<HeroSlot> SlotsOf(CombatantSaveData hero) => HeroSlot.DiceOf(hero);
}

/// <summary>A shelf for each kind of die.</summary>
public sealed class DiceFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() => Session.GameSettings.m_combatDieTypeDescriptorTIDs;
}
