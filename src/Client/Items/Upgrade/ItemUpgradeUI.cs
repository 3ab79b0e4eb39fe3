namespace MORV.Client;

/// <summary>One item, large, with what any number of levels would make of it.</summary>
public abstract class ItemUpgradeUI : Component
{
    private readonly InventoryItemDetailsPanel m_details = null!;
    private readonly DescriptorVisual m_firstChip = null!, m_secondChip = null!, m_wearerChip = null!;
    private readonly UpgradePicker m_picker = null!;

    private string? m_inventoryID;

    protected ItemSaveData? ItemUpgrading => GameManager.Session.GetItemSaveData(m_inventoryID);

    public static void OpenUI(ItemSaveData item)
    {
        var settings = MORVUISettings.Instance;
        var screen = UIManager.OpenTracked<ItemUpgradeUI>(item.IsDie ? settings.m_diceUpgradeUITID : settings.m_gearUpgradeUITID);
        screen?.m_inventoryID = item.InventoryID;
        screen?.Refresh();
    }

    protected abstract void ShowItem(ItemSaveData item);

    /// <param name="preview">Null at the last level.</param>
    protected abstract void ShowUpgrades(ItemSaveData item, ItemSaveData? preview);

    protected override void OnCreated() => m_picker.Previewed += ShowUpgrades;

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_bagResourcesState);
        Listen(Session, nameof(Session.OnItemCacheUpdated), Refresh);
    }

    protected override void OnDeactivated() => ResourcesUI.PopResourcesState(this);

    private void Refresh()
    {
        if (ItemUpgrading is not { } item)
        {
            OnCloseClicked();
            return;
        }
        var wearer = item.Wearer?.GetTemplate(GameManager.Session.Loader)?.Appearance;
        m_details.Initialize(item);
        ItemKinds.Show(m_firstChip, m_secondChip, item.Template.Descriptors);
        m_wearerChip.Initialize(wearer?.SpriteTID ?? 0, wearer?.Name);
        ShowItem(item);
        m_picker.Initialize(item);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
