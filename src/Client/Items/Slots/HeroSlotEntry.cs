namespace MORV.Client;

/// <summary>One slot of a hero as a tile, with a word beneath it.</summary>
public sealed class HeroSlotEntry : Component
{
    private readonly InventoryItemEntry m_tile = null!;
    private readonly Label m_caption = null!;
    private readonly TooltipArea m_tooltip = null!;

    /// <param name="onClicked">A slot that isn't open explains itself instead.</param>
    public void Initialize(HeroSlot slot, Action<HeroSlot> onClicked)
    {
        var session = GameManager.Session;
        Owner.Name = $"slot{slot.SlotIndex}";
        m_tile.Initialize(new(slot.Item, slot.IsOpen ? () => onClicked(slot) : m_tooltip.ShowTooltip) { CanEquip = slot.IsOpen });
        m_caption.SetText(
            session.Loader.LoadAsset<DescriptorTemplate>(session.GameSettings.GetGearSlotDescriptor(slot.Descriptors))?.DisplayName);
        m_tooltip.Text = slot.IsOpen ? null : new("BAG_SLOT_CLOSED");
    }
}
