namespace MORV.Client;

// The amulet's enchantment slot, and the card that describes the enchantment.
public sealed partial class AmuletDetailsPanel
{
    /// <summary>One for each rarity with its own look.</summary>
    [FromLayout] private readonly List<EnchantmentSlotVisual> m_enchantmentSlots = [];

    [FromLayout] private readonly SceneObject? m_slotInfoAnchor;

    private EnchantmentSlotVisual? m_activeEnchantmentSlot;
    private Routine? m_hideSlotInfoOnClickCR;
    private bool m_showingSlotInfoPanel;

    public void RefreshEnchantmentSlot()
    {
        m_activeEnchantmentSlot = FindEnchantmentSlotOfCorrectRarity(Item?.Progress.m_level ?? MORVConsts.INVALID_INDEX);
        m_activeEnchantmentSlot?.Initialize(
            Item?.AmuletData?.m_enchantmentTID ?? tid.NULL, OnEnchantmentSlotClicked, OnEnchantmentSlotInfoButtonClicked);
    }

    public EnchantmentSlotVisual? FindEnchantmentSlotOfCorrectRarity(int amuletLevel)
    {
        var rarity = Session.GameSettings.GetEnchantmentRarityForAmuletLevel(amuletLevel);
        var chosen = m_enchantmentSlots.Find(slot => slot.RarityTID == rarity) ?? m_enchantmentSlots.FirstOrDefault();
        m_enchantmentSlots.ForEach(slot => slot.Activate(slot == chosen));
        return chosen;
    }

    /// <summary>Opens the enchantments. On the enchantment screen itself, nothing happens.</summary>
    public void OnEnchantmentSlotClicked(EntryVisual? enchantment)
    {
        if (InventoryHelpers.IsBadInventoryID(Item?.InventoryID))
            return;
        if (ParentPanel is not null)
        {
            AmuletEnchantUI.OpenUI(SlotEntry);
        }
        else if (Owner.GetAbove<AmuletUpgradeUI>() is { } upgrade)
        {
            upgrade.OnEnchantButtonClicked();
        }
    }

    public void OnEnchantmentSlotInfoButtonClicked(InventoryItemTemplate? enchantment)
    {
        if (m_showingSlotInfoPanel)
        {
            HideSlotInfo();
            return;
        }

        if (m_activeEnchantmentSlot is null)
            return;
        m_slotInfoAnchor?.IsActive = m_showingSlotInfoPanel = true;
        m_activeEnchantmentSlot.ShowSlotInfo();
        m_hideSlotInfoOnClickCR?.Cancel();
        m_hideSlotInfoOnClickCR = StartRoutine(HideSlotInfoOnClickCR());
    }

    /// <summary>Doesn't call the base method: the panel keeps its contents, which are replaced when it is shown again.</summary>
    protected override void OnDeactivated()
    {
        m_downgradePower?.Owner.IsActive = false;
        m_hideSlotInfoOnClickCR?.Cancel();
        m_hideSlotInfoOnClickCR = null;
    }

    private void HideSlotInfo() => m_slotInfoAnchor?.IsActive = m_showingSlotInfoPanel = false;

    /// <summary>
    /// Hides the card at the next press. The flag is reset only when the press ends, so that a press on the info button closes the card
    /// instead of reopening it.
    /// </summary>
    private IEnumerator HideSlotInfoOnClickCR()
    {
        yield return Wait.Until(() => Input.AnyWentDown);
        m_slotInfoAnchor?.IsActive = false;
        yield return Wait.Until(() => Input.NoneHeld);
        m_showingSlotInfoPanel = false;
    }
}
