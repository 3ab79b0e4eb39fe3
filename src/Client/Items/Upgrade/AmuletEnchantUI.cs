namespace MORV.Client;

/// <summary>Ties one of the stored enchantments to an amulet.</summary>
public sealed class AmuletEnchantUI : Component
{
    private readonly EnchantmentStoragePanel m_storagePanel = null!;
    private readonly AmuletDetailsPanel m_amuletDetailsPanel = null!;
    private readonly ItemTable m_table = null!;
    private readonly Label m_slotNote = null!;
    private readonly ButtonObjects m_equipButton = null!;
    private readonly TooltipArea m_equipDisabledButtonTooltip = null!;

    private string? m_amuletID;

    public InventoryItemTemplate? SelectedEnchantment { get; private set; }

    private ItemSaveData Amulet => Session.GetItemSaveData(m_amuletID)!;

    public static void OpenUI(ItemSaveData amulet)
    {
        var screen = UIManager.OpenTracked<AmuletEnchantUI>(MORVUISettings.Instance.m_amuletEnchantUITID);
        screen?.m_amuletID = amulet.InventoryID;
        screen?.Select(null);
    }

    /// <summary>A second click puts it back.</summary>
    public void HandleEntryClicked(InventoryItemTemplate enchantment) =>
        Select(enchantment == SelectedEnchantment ? null : enchantment);

    protected override void OnCreated() =>
        m_equipButton.Initialize(interactable: OnEquipButtonClicked, nonInteractable: OnEquipDisabledButtonClicked);

    private void Select(InventoryItemTemplate? enchantment)
    {
        SelectedEnchantment = enchantment;
        var preview = enchantment is null ? null : Amulet.DeepCopy();
        preview?.AmuletData!.m_enchantmentTID = enchantment!.TID;
        m_storagePanel.ShowPanel(typeof(EnchantmentTypeComponent));
        m_amuletDetailsPanel.Initialize(new(Amulet, canEquip: true, hideLevel: false));
        m_table.Show(Amulet, preview, Amulet.Wearer);
        m_slotNote.SetText("BAG_RIBBON_LIMIT", MadlibBlock.With("NAME", AmuletDetails.SlotRarityOf(Amulet).DisplayName!));
        m_equipButton.SetInteractable(InventoryHelpers.CanApplyEnchantmentToAmulet(Session, Amulet, enchantment));
        m_equipDisabledButtonTooltip.Text = m_equipButton.Interactable ? null : WhyNotEquip();
    }

    private void OnEquipButtonClicked()
    {
        m_equipButton.SetInteractable(false);
        PlayerDataManager.Instance.ApplyEnchantmentToAmulet(Amulet.InventoryID, SelectedEnchantment!.ProductID, OnApplied,
            new CancelCallbackNetworkErrorHandler(OnEquipButtonClicked, () => Select(SelectedEnchantment)));
    }

    private void OnApplied(InventoryModifyingResponseMessage _)
    {
        AudioManager.PlaySound("upgrade");
        if (IsLive)
            Select(null);
    }

    private void OnEquipDisabledButtonClicked() => m_equipDisabledButtonTooltip.ShowTooltip();

    private LocalizationText? WhyNotEquip() =>
        SelectedEnchantment is null ? Session.LocSettings.m_cantEquipEnchantmentNothingSelected
        : SelectedEnchantment == AmuletDetails.EnchantmentOf(Amulet) ? Session.LocSettings.m_cantEquipEnchantmentAlreadyEquipped
        : Session.LocSettings.m_cantEquipEnchantmentTooRare;

    private void OnCloseButtonClicked() => UIManager.CloseUI(this);
}

/// <summary>The stored enchantments, the rarest first.</summary>
public sealed class EnchantmentStoragePanel : ItemStoragePanel
{
    private AmuletEnchantUI Screen => Owner.GetAbove<AmuletEnchantUI>()!;

    public override void HandleEntryClicked(StorageEntry entry) => Screen.HandleEntryClicked(entry.GetTemplate()!);

    public override bool IsSelected(InventoryItemTemplate template) => Screen.SelectedEnchantment == template;

    protected override IComparer<StorageItemSaveData> Sorter { get; } = Comparer<StorageItemSaveData>.Create((left, right) =>
        KeyOf(right).CompareTo(KeyOf(left)));

    private static (int? Rarity, int TID) KeyOf(StorageItemSaveData stack) =>
        stack.GetTemplate(GameManager.Session) is { } template
            ? (template.GetRarityDescriptor(GameManager.Session)?.SortPriority, template.TID)
            : default;
}
