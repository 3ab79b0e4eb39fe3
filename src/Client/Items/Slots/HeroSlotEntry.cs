namespace MORV.Client;

/// <summary>One slot of a hero: the tile of what is in it, with a word beneath.</summary>
public sealed class HeroSlotEntry : Component
{
    private readonly SceneObject m_entryAnchor = null!;
    private readonly Label m_caption = null!;
    private readonly TooltipArea m_tooltip = null!;

    private InventoryItemEntry? m_itemEntry;

    /// <param name="onClicked">A slot that isn't open explains itself instead.</param>
    public void Initialize(HeroSlot slot, Action<HeroSlot> onClicked)
    {
        Owner.Name = $"slot{slot.SlotIndex}";
        ReleaseItemEntry();
        var settings = MORVUISettings.Instance;
        m_itemEntry = InventoryItemEntry.Lay(slot.IsForDice ? settings.m_diceEntryTID : settings.m_gearEntryTID, m_entryAnchor);
        m_itemEntry?.Initialize(slot.ToEntry(_ => OnTileClicked(slot, onClicked)), nameof(HeroSlotEntry));
        m_caption.SetText(Session.Loader.LoadAsset<DescriptorTemplate>(Session.GameSettings.GetGearSlotDescriptor(slot.Descriptors))?.DisplayName);
        var needsLevel = slot.Info is DiceSlotInfo place && place.IsUnlockableByLevelUp(slot.Hero);
        m_tooltip.Text = slot.IsOpen ? null : new(needsLevel ? "BAG_NEEDS_LEVEL" : "BAG_SLOT_CLOSED");
    }

    public void SetHighlighted(bool value) => m_itemEntry?.SetHighlighted(value);

    protected override void OnDeactivated() => ReleaseItemEntry();

    private void OnTileClicked(HeroSlot slot, Action<HeroSlot> onClicked)
    {
        if (slot.IsOpen)
            onClicked(slot);
        else
            m_tooltip.ShowTooltip();
    }

    private void ReleaseItemEntry()
    {
        GameObjectPool.ReleaseToPool(m_itemEntry);
        m_itemEntry = null;
    }
}
