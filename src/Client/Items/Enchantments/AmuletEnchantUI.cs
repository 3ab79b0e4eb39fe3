namespace MORV.Client;

/// <summary>The screen that applies a stored enchantment to an amulet.</summary>
public sealed class AmuletEnchantUI : Component
{
    [FromLayout] private readonly AmuletDetailsPanel m_amuletDetailsPanel = null!;
    [FromLayout] private readonly EnchantmentStoragePanel m_storagePanel = null!;

    // Cards for the amulet's enchantment and for the selected one, one for each rarity.
    [FromLayout] private readonly List<EnchantmentInfoEntry> m_amuletEnchantmentPanels = [], m_storageEnchantmentPanels = [];

    [FromLayout] private readonly SceneObject m_arrow = null!;
    [FromLayout] private readonly Label m_slotNote = null!;
    [FromLayout] private readonly ButtonObjects m_equipButtonObjects = null!;
    [FromLayout] private readonly TooltipArea? m_equipDisabledButtonTooltip;

    private InventoryItemEntry.EntryInitData? m_amulet;
    private InventoryItemTemplate? m_selectedEnchantment;

    /// <summary>True from the click until the end of the animation. Meanwhile, nothing else can be selected.</summary>
    private bool m_applyEnchantmentInProgress;

    public static AmuletEnchantUI? OpenUI(InventoryItemEntry.EntryInitData? item)
    {
        var screen = UIManager.OpenTracked<AmuletEnchantUI>(MORVUISettings.Instance.AmuletEnchantUITID);
        screen?.Initialize(item);
        return screen;
    }

    public void Initialize(InventoryItemEntry.EntryInitData? item)
    {
        m_amulet = item;
        if (item is not { ItemTemplate.m_subType: AmuletGearTypeComponent, SaveData: { } amulet })
        {
            MessageBox.NetworkOK(Session.LocSettings.DataLoadErrorText);
            CloseUI();
            return;
        }

        m_storagePanel.ShowPanel(typeof(EnchantmentTypeComponent));
        m_amuletDetailsPanel.Initialize(item);
        var rarity = AmuletDetails.SlotRarityOf(amulet);
        var takesAll = rarity.TID == Session.GameSettings.GetEnchantmentRarityForAmuletLevel(int.MaxValue);
        m_slotNote.SetText(takesAll ? "BAG_RIBBON_ANY" : "BAG_RIBBON_LIMIT", MadlibBlock.With("NAME", rarity.DisplayName!));
        SetInfoEntries(m_amuletEnchantmentPanels, AmuletDetails.EnchantmentOf(amulet), setArrow: false);
        SetInfoEntries(m_storageEnchantmentPanels, null, setArrow: true);
        m_applyEnchantmentInProgress = false;
        m_selectedEnchantment = null;
        m_equipButtonObjects.SetInteractable(false);
    }

    /// <param name="enchantmentTemplate">Null if the player has deselected it.</param>
    public void HandleEntryClicked(InventoryItemTemplate? enchantmentTemplate)
    {
        if (m_applyEnchantmentInProgress)
            return;
        m_selectedEnchantment = enchantmentTemplate;
        SetInfoEntries(m_storageEnchantmentPanels, enchantmentTemplate, setArrow: true);
        m_amuletDetailsPanel.PreviewEnchant(enchantmentTemplate);
        m_equipButtonObjects.SetInteractable(CanApply());
    }

    public void CloseUI() => UIManager.CloseUI(this);

    public void OnEquipButtonClicked()
    {
        if (m_applyEnchantmentInProgress || m_selectedEnchantment is null)
            return;
        m_applyEnchantmentInProgress = true;
        DoApplyEnchantment();
    }

    public void OnEquipDisabledButtonClicked()
    {
        m_equipDisabledButtonTooltip?.Text =
            m_selectedEnchantment is null ? Session.LocSettings.CantEquipEnchantmentNothingSelected
            : m_selectedEnchantment.TID == m_amulet?.SaveData?.AmuletData?.m_enchantmentTID
                ? Session.LocSettings.CantEquipEnchantmentAlreadyEquipped
            : Session.LocSettings.CantEquipEnchantmentTooRare;
        m_equipDisabledButtonTooltip?.ShowTooltip();
    }

    [FromLayout]
    public void OnUpgradeButtonClicked()
    {
        if (m_applyEnchantmentInProgress)
            return;
        AmuletUpgradeUI.OpenUI(m_amulet);
        CloseUI();
    }

    [FromLayout]
    public void OnAllEnchantmentsButtonClicked() => AllEnchantmentsUI.OpenUI();

    [FromLayout]
    public void OnCloseButtonClicked() => CloseUI();

    public void SetInfoEntries(List<EnchantmentInfoEntry> entries, InventoryItemTemplate? enchantment, bool setArrow)
    {
        var card = EnchantmentInfoEntry.FindInfoEntryOfCorrectRarity(entries, enchantment);
        if (setArrow)
            m_arrow.IsActive = card is not null;
        card?.Refresh(enchantment, showBalance: false, showFindMore: false);
    }

    public void DoApplyEnchantment()
    {
        if (!CanApply())
        {
            m_equipButtonObjects.SetInteractable(false);
            m_applyEnchantmentInProgress = false;
            return;
        }

        PlayerDataManager.Instance.ApplyEnchantmentToAmulet(
            m_amulet!.SaveData!.InventoryID, m_selectedEnchantment!.ProductID, ApplyEnchantmentResponseHandler,
            new CancelCallbackNetworkErrorHandler(DoApplyEnchantment, ApplyEnchantmentCancelAction));
    }

    public void ApplyEnchantmentCancelAction() => m_applyEnchantmentInProgress = false;

    public void ApplyEnchantmentResponseHandler(InventoryModifyingResponseMessage _)
    {
        if (!IsLive || Session.GetItemSaveData(m_amulet?.SaveData?.InventoryID) is not { } amulet)
            return;
        AudioManager.PlaySound("upgrade");
        m_amulet = m_amulet!.With(amulet);
        m_amuletDetailsPanel.SetWithoutRefresh(m_amulet);
        m_amuletDetailsPanel.AnimateEnchant(m_selectedEnchantment?.TID ?? tid.NULL, () => Initialize(m_amulet));
    }

    protected override void OnCreated() =>
        m_equipButtonObjects.Initialize(interactable: OnEquipButtonClicked, nonInteractable: OnEquipDisabledButtonClicked);

    protected override void OnDeactivated() => m_applyEnchantmentInProgress = false;

    private bool CanApply() => InventoryHelpers.CanApplyEnchantmentToAmulet(Session, m_amulet?.SaveData, m_selectedEnchantment);
}
