namespace MORV.Client;

/// <summary>One item by itself, such as a reward. Of a kind that the player doesn't own yet it tells only what all pieces share.</summary>
public sealed class InventoryItemInspectorUI : Component
{
    private readonly InventoryItemEntry m_tile = null!;
    private readonly InventoryItemDetailsPanel m_details = null!;
    private readonly Label m_rarity = null!;
    private readonly DescriptorVisual m_firstChip = null!, m_secondChip = null!;
    private readonly ItemTable m_table = null!;

    public static void OpenUI(ItemSaveData? item)
    {
        if (item is not null)
            UIManager.OpenTracked<InventoryItemInspectorUI>(MORVUISettings.Instance.m_itemInspectorUITID)?.Initialize(item);
    }

    public static void OpenUI(InventoryItemTemplate template) =>
        OpenUI(ItemSaveData.CreateItemSaveData(template, GameManager.Session, createUninstanced: true));

    private void Initialize(ItemSaveData item)
    {
        m_tile.Initialize(new(item));
        m_details.Initialize(item);
        m_rarity.SetText(item.Template.GetRarityDescriptor(GameManager.Session)?.DisplayName);
        ItemKinds.Show(m_firstChip, m_secondChip, item.Template.Descriptors);
        m_table.Show(null, item);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}

internal sealed class InventoryItemOnScreen(InventoryItemTemplate it) : OnScreen<InventoryItemTemplate>(it), IInspects
{
    public void ShowGenericInspector() => InventoryItemInspectorUI.OpenUI(It);
}
