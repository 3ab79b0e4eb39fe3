namespace MORV.Client;

/// <summary>The player's dice, by the kind of skill that takes them.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    public override Type ItemType => typeof(DieTypeComponent);

    protected override IReadOnlyList<int> SectionDescriptors => Session.GameSettings.m_combatDieTypeDescriptorTIDs;

    public override List<HeroSlot> SlotsOf(CombatantSaveData hero) => HeroSlot.DiceOf(hero);
}
