namespace MORV.Client;

/// <summary>The head of one item's column: its tile and name, its lock, and the way to raise it.</summary>
public sealed class InventoryItemDetailsPanel : Component
{
    private readonly InventoryItemEntry? m_itemEntry;
    private readonly Label? m_nameText, m_descriptionText, m_upgradeCaption;
    private readonly Button? m_upgradeButton, m_lockButton;

    public ItemSaveData? Item { get; private set; }

    /// <param name="emptyText">Stands in place of the name when there is no item.</param>
    public void Initialize(ItemSaveData? item, LocalizationText? emptyText = null)
    {
        Item = item;
        m_itemEntry?.Initialize(new(item, () => InventoryItemInspectorUI.OpenUI(item)) { EnableEquippedHero = true });
        m_nameText.SetText(item?.Template.Appearance?.Name ?? emptyText);
        m_descriptionText.SetText(item?.Template.Appearance?.Desc);
        m_upgradeButton?.Owner.IsActive = item is { CostTable: not null };
        m_upgradeCaption.SetText(item is { IsMaxLevel: true } ? "BAG_VIEW" : "BAG_RAISE");
        m_lockButton?.Owner.IsActive = item is not null;
        m_lockButton?.Owner.GetBelow<Image>(inactiveToo: true)!.Color =
            Theme.Color(item is { Locked: true } ? "lamp" : "creamFaint");
    }

    private void OnUpgradeBtnClicked() => ItemUpgradeUI.OpenUI(Item!);

    private void OnLockBtnClicked() => ItemRequests.SetLocked(Item!, !Item!.Locked);
}
