namespace MORV.Client;

/// <summary>A die, shown by the face that makes it special, or a skill's slot for one.</summary>
public sealed class DiceEntry : InventoryItemEntry
{
    private readonly List<DescriptorVisual> m_diceTypeVisuals = [];

    public override void Refresh()
    {
        base.Refresh();
        int emblem = Template is null ? tid.NULL : DiceDetails.EmblemOf(Template)?.TID ?? tid.NULL;
        m_diceTypeVisuals.ForEach(visual => visual.Initialize(emblem));
    }

    protected override void SetUpNotification(CombatantSaveData? hero) => ShowAlerts(
        SkillSaveData.GetSlotAlertID(InitData?.SkillTID ?? tid.NULL, InitData?.SlotIndex ?? 0));
}
