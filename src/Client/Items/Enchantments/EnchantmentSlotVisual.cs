namespace MORV.Client;

/// <summary>An amulet's enchantment slot. A panel has one for each rarity with its own look.</summary>
public sealed class EnchantmentSlotVisual : Component
{
    private const string ENCHANTMENT_APPLIED_TRIGGER = "tEquip";

    /// <summary>The rarity that this slot is for. 0 if it is for all that have no slot of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_rarityTID;
    [FromLayout] private readonly SceneObject? m_unequippedAnchor, m_equippedAnchor;
    [FromLayout] private readonly SceneObject m_enchantmentEntryAnchor = null!;
    [FromLayout] private readonly Label? m_enchantmentNameText;
    [FromLayout] private readonly EnchantmentSlotInfoPanel? m_slotInfoPanel;
    [FromLayout] private readonly Animator? m_animator;

    private InventoryItemEntry? m_enchantmentEntry;
    private InventoryItemTemplate? m_enchantmentTemplate;
    private Action<EntryVisual?>? m_onSlotClicked;
    private Action<InventoryItemTemplate?>? m_onSlotInfoButtonClicked;

    public int RarityTID => m_rarityTID;

    /// <param name="enchantmentTID">0 if the slot is empty.</param>
    /// <param name="onSlotClicked">Receives the enchantment's tile, or null if the slot is empty.</param>
    public void Initialize(int enchantmentTID, Action<EntryVisual?>? onSlotClicked, Action<InventoryItemTemplate?>? onSlotInfoButtonClicked)
    {
        m_onSlotClicked = onSlotClicked;
        m_onSlotInfoButtonClicked = onSlotInfoButtonClicked;
        m_enchantmentTemplate = Session.Loader.LoadAsset<InventoryItemTemplate>(enchantmentTID);
        m_unequippedAnchor?.IsActive = m_enchantmentTemplate is null;
        m_equippedAnchor?.IsActive = m_enchantmentTemplate is not null;
        ReleaseEntry();
        if (m_enchantmentTemplate is not { Appearance: { } look } enchantment)
            return;
        m_enchantmentNameText.SetText(look.Name);
        m_enchantmentEntry = InventoryItemEntry.GetFromPool(enchantment.ScaledEntryTID, m_enchantmentEntryAnchor);
        m_enchantmentEntry?.Initialize(
            enchantment.CreateDisplayInfo(-1, BalanceDisplayType.Off), nameof(EnchantmentSlotVisual), entry => m_onSlotClicked?.Invoke(entry));
    }

    public void Activate(bool isActive)
    {
        Owner.IsActive = isActive;
        m_slotInfoPanel?.Owner.IsActive = isActive;
    }

    public void AnimateEnchantmentApplied() => UIUtils.SetTrigger(m_animator, ENCHANTMENT_APPLIED_TRIGGER);

    public void ShowSlotInfo() => m_slotInfoPanel?.Refresh(m_enchantmentTemplate);

    [FromLayout]
    public void OnSlotEntryClicked() => m_onSlotClicked?.Invoke(null);

    [FromLayout]
    public void OnSlotInfoButtonClicked() => m_onSlotInfoButtonClicked?.Invoke(m_enchantmentTemplate);

    protected override void OnDeactivated() => ReleaseEntry();

    private void ReleaseEntry()
    {
        GameObjectPool.ReleaseToPool(m_enchantmentEntry);
        m_enchantmentEntry = null;
    }
}
