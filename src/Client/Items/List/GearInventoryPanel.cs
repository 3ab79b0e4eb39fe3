namespace MORV.Client;

/// <summary>The player's gear, by where it is worn.</summary>
public sealed class GearInventoryPanel : InventoryPanel
{
    public override Type ItemType => typeof(GearTypeComponent);

    protected override IReadOnlyList<int> SectionDescriptors => Session.GameSettings.m_gearSlotDescriptors;

    public override List<HeroSlot> SlotsOf(CombatantSaveData hero) => HeroSlot.GearOf(hero);
}
