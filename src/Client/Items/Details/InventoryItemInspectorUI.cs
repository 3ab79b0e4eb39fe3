namespace MORV.Client;

/// <summary>Shows a single item, such as a reward. If nobody owns it yet, only what all items of its template have in common is shown.</summary>
public sealed class InventoryItemInspectorUI : Component
{
    [FromLayout] private readonly SceneObject m_detailsPanelRoot = null!, m_enchantmentInfoEntryRoot = null!;
    [FromLayout] private readonly List<InventoryItemDetailsPanel> m_detailsPanels = [];
    [FromLayout] private readonly List<EnchantmentInfoEntry> m_enchantmentInfoEntries = [];
    [FromLayout] private readonly Label m_rarity = null!;
    [FromLayout] private readonly DescriptorVisual m_firstChip = null!, m_secondChip = null!;

    public static InventoryItemInspectorUI? OpenUI(int itemTID, ItemSaveData? saveData) =>
        OpenUI(Session.Loader.LoadAsset<InventoryItemTemplate>(itemTID), saveData);

    public static InventoryItemInspectorUI? OpenUI(ItemSaveData? saveData) => saveData is null ? null : OpenUI(saveData.ItemTID, saveData);

    /// <param name="saveData">Null if only the template is known.</param>
    public static InventoryItemInspectorUI? OpenUI(InventoryItemTemplate? template, ItemSaveData? saveData)
    {
        if (template is null)
            return null;

        var settings = MORVUISettings.Instance;
        var screen = UIManager.OpenTracked<InventoryItemInspectorUI>(
            template.m_subType is DieTypeComponent ? settings.DiceInspectorUITID : settings.GearInspectorUITID);
        screen?.Initialize(saveData ?? ItemSaveData.CreateItemSaveData(template, Session, createUninstanced: true));
        return screen;
    }

    public void Initialize(ItemSaveData? saveData)
    {
        if (saveData?.GetTemplate(Session.Loader) is not { } template)
        {
            CloseUI();
            return;
        }

        var isEnchantment = template.m_subType is EnchantmentTypeComponent;
        m_enchantmentInfoEntryRoot.IsActive = isEnchantment;
        m_detailsPanelRoot.IsActive = !isEnchantment;
        // A die's name already begins with its rarity.
        m_rarity.Owner.IsActive = template.m_subType is not DieTypeComponent;
        m_rarity.SetText(template.GetRarityDescriptor(Session)?.DisplayName);
        ItemKinds.Show(m_firstChip, m_secondChip, template.Descriptors);
        if (isEnchantment)
            InitializeForEnchantmentInfo(template);
        else
            InitializeForDetailsPanel(saveData);
    }

    public void InitializeForEnchantmentInfo(InventoryItemTemplate enchantment) =>
        EnchantmentInfoEntry.FindEntryOfCorrectRarity(m_enchantmentInfoEntries, enchantment)
            ?.Refresh(enchantment, showBalance: true, showFindMore: true);

    public void InitializeForDetailsPanel(ItemSaveData saveData) =>
        InventoryItemDetailsPanel.FindPanelOfCorrectRarity(m_detailsPanels, saveData.ItemTID)
            ?.Initialize(new(saveData, canEquip: true, hideLevel: false));

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseClicked() => CloseUI();
}

internal sealed class InventoryItemOnScreen(InventoryItemTemplate rule) : OnScreen<InventoryItemTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => InventoryItemInspectorUI.OpenUI(Rule, null);
}
