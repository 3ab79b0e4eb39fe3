namespace MORV.Client;

/// <summary>Lists all enchantments, how many of each the player has, and where to find more.</summary>
public sealed class AllEnchantmentsUI : Component
{
    /// <summary>The descriptor of all enchantments.</summary>
    [FromLayout, TemplateIDField] private readonly int m_enchantmentGearDescriptorTID;
    [FromLayout] private readonly SceneObject m_entryAnchor = null!, m_hint = null!;
    [FromLayout] private readonly List<EnchantmentInfoEntry> m_infoEntries = [];
    [FromLayout] private readonly ButtonObjects m_findMoreButtonObjects = null!;

    private readonly List<InventoryItemTemplate> m_enchantmentTemplates = [];
    private readonly List<EnchantmentEntry> m_enchantmentEntries = [];
    private EnchantmentEntry? m_selectedEntry;

    private InventoryItemTemplate? SelectedEnchantment => m_selectedEntry?.InitData?.ItemTemplate;

    public static AllEnchantmentsUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<AllEnchantmentsUI>(MORVUISettings.Instance.AllEnchantmentsUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        CreateEnchantmentTemplatesList();
        CreateEnchantmentEntries();
        ShowSelected();
    }

    /// <summary>Selects an enchantment. A second click deselects it.</summary>
    public void HandleEntryClicked(EntryVisual entry)
    {
        m_selectedEntry?.SetHighlighted(false);
        m_selectedEntry = entry == m_selectedEntry ? null : entry as EnchantmentEntry;
        m_selectedEntry?.SetHighlighted(true);
        ShowSelected();
    }

    public void OnFindMoreButtonClicked()
    {
        if (!string.IsNullOrEmpty(SelectedEnchantment?.ProductID))
            FindAnyItemUI.OpenUI(SelectedEnchantment);
    }

    [FromLayout]
    public void OnCloseButtonClicked() => UIManager.CloseUI(this);

    public void CreateEnchantmentTemplatesList()
    {
        m_enchantmentTemplates.Clear();
        m_enchantmentTemplates.AddRange(Session.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>()
            .Where(creator => creator.ProductID != "" && creator.DescriptorTIDs.Contains(m_enchantmentGearDescriptorTID))
            .Select(creator => creator.GetTemplate(Session.Loader)).OfType<InventoryItemTemplate>()
            .Where(template => template.m_subType is EnchantmentTypeComponent)
            .Order(new EnchantmentStoragePanel.RaritySorter()));
    }

    public void CreateEnchantmentEntries()
    {
        DestroyEnchantmentEntries();
        foreach (var enchantment in m_enchantmentTemplates)
        {
            var balance = Session.StorageSaveData.GetBalance(enchantment.ProductID);
            if (enchantment.Appearance is null || enchantment.CreateDisplayInfo(balance, BalanceDisplayType.Default) is not { } info
                || GameObjectPool.GetFromPool<EnchantmentEntry>(enchantment.EntryTID, m_entryAnchor) is not { } entry)
            {
                continue;
            }

            m_enchantmentEntries.Add(entry);
            entry.Owner.ResetPlacement();
            entry.Owner.IsActive = true;
            entry.Initialize(info, nameof(AllEnchantmentsUI), HandleEntryClicked);
        }
    }

    public void SetInfoEntries(InventoryItemTemplate? enchantment)
    {
        m_hint.IsActive = enchantment is null;
        EnchantmentInfoEntry.FindInfoEntryOfCorrectRarity(m_infoEntries, enchantment)
            ?.Refresh(enchantment, showBalance: true, showFindMore: false);
    }

    public void SetFindMoreButton(InventoryItemTemplate? enchantment) => m_findMoreButtonObjects.SetInteractable(
        enchantment is not null && FindSettings.Instance.HasDisplayableLocations(enchantment.ProductID));

    protected override void OnCreated() => m_findMoreButtonObjects.Initialize(interactable: OnFindMoreButtonClicked);

    protected override void OnDeactivated() => DestroyEnchantmentEntries();

    private void DestroyEnchantmentEntries()
    {
        m_selectedEntry = null;
        GameObjectPool.ReleaseAllToPool(m_enchantmentEntries);
    }

    private void ShowSelected()
    {
        SetInfoEntries(SelectedEnchantment);
        SetFindMoreButton(SelectedEnchantment);
    }
}
