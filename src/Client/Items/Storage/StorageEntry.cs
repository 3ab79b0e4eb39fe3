namespace MORV.Client;

/// <summary>One stack in storage. A piece of gear or a die can be taken out or sold; an enchantment is only picked.</summary>
public sealed class StorageEntry : Component
{
    private readonly InventoryItemEntry m_tile = null!;
    private readonly Label m_nameText = null!, m_noteText = null!, m_amtText = null!;
    private readonly SceneObject m_selectedAnchor = null!, m_buttons = null!;

    private StorageItemSaveData? m_saveData;
    private ItemStoragePanel? m_parentUI;

    private InventoryItemTemplate Template => m_saveData!.GetTemplate(GameManager.Session)!;

    public void Initialize(StorageItemSaveData stack, ItemStoragePanel panel)
    {
        (m_saveData, m_parentUI) = (stack, panel);
        bool fitsInventory = Template.GetInventoryLimit() > 0;
        Owner.Name = Path.GetFileName(Template.ContentPath) ?? "";
        m_tile.Initialize(new(new(Template.TID, InventoryHelpers.BAD_INVENTORY_GUID_STR), OnRowClicked));
        m_nameText.SetText(Template.Appearance?.Name);
        m_noteText.SetText(
            fitsInventory ? Template.GetRarityDescriptor(GameManager.Session)?.DisplayName : Template.Appearance?.Desc);
        m_amtText.SetText("BAG_TIMES", MadlibBlock.With("AMT", stack.Balance));
        m_selectedAnchor.IsActive = panel.IsSelected(Template);
        m_buttons.IsActive = fitsInventory;
    }

    private void OnRowClicked() => m_parentUI!.HandleEntryClicked(Template);

    private void OnClaimClicked() => ItemRequests.Claim(m_saveData!);

    private void OnSellStackClicked()
    {
        // By the time of the answer this row has gone back to its pool.
        var origin = m_parentUI!.Owner;
        var stepOffset = MORVUISettings.Instance.m_floatTextOffset;
        ItemRequests.Sell(m_saveData!, () => SKUTravel.StartTravel(AccountingHelpers.SELL_STORAGE_ITEMS, origin, stepOffset));
    }
}
