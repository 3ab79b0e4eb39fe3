namespace MORV.Client;

/// <summary>One slot of a hero as a tile, with a word beneath it.</summary>
public sealed class HeroSlotEntry : Component
{
    private readonly InventoryItemEntry m_tile = null!;
    private readonly Label m_caption = null!;

    /// <param name="onClicked">A slot that isn't open explains itself instead.</param>
    public void Initialize(HeroSlot slot, Action<HeroSlot> onClicked)
    {
        var session = GameManager.Session;
        Owner.Name = $"slot{slot.SlotIndex}";
        m_tile.Initialize(new(slot.Item, slot.IsOpen ? () => onClicked(slot) : Explain) { CanEquip = slot.IsOpen });
        m_caption.SetText(
            session.Loader.LoadAsset<DescriptorTemplate>(session.GameSettings.GetGearSlotDescriptor(slot.Descriptors))?.DisplayName);

        void Explain() => Tooltip.Show(Owner, "BAG_SLOT_CLOSED");
    }
}
