namespace MORV.Client;

/// <summary>An enchantment in words. Screens have a card for each rarity that is to look different.</summary>
public sealed class EnchantmentInfoEntry : Component
{
    /// <summary>0: for every rarity that has no card of its own.</summary>
    [TemplateIDField] private readonly int m_rarityTID;

    private readonly AppearanceVisualPanel? m_appearance;
    private readonly SceneObject? m_balanceAnchor;
    private readonly Label? m_balanceText;
    private readonly ButtonObjects? m_findMoreButtonObjects;

    private InventoryItemTemplate? m_enchantmentTemplate;

    public int RarityTID => m_rarityTID;

    /// <summary>Shows the card that is made for the enchantment, and hides the others.</summary>
    /// <param name="enchantment">Null hides all.</param>
    public static EnchantmentInfoEntry? FindEntryOfCorrectRarity(
        IReadOnlyList<EnchantmentInfoEntry> entries, InventoryItemTemplate? enchantment)
    {
        int rarity = Session.GameSettings.GetRarityDescriptor(enchantment?.Descriptors);
        var chosen = enchantment is null ? null : entries.FirstOrDefault(entry => entry.RarityTID == rarity) ?? entries.FirstOrDefault();
        foreach (var entry in entries)
            entry.Owner.IsActive = entry == chosen;
        return chosen;
    }

    public void Refresh(InventoryItemTemplate? enchantmentTemplate, bool showBalance, bool showFindMore)
    {
        m_enchantmentTemplate = enchantmentTemplate;
        if (enchantmentTemplate is null)
            return;

        m_appearance?.Initialize(enchantmentTemplate.Appearance);
        m_balanceAnchor?.IsActive = showBalance;
        m_balanceText.SetText("BAG_RIBBONS_OWNED", MadlibBlock.With(
            "AMT", Session.StorageSaveData.GetBalance(enchantmentTemplate.ProductID)));
        m_findMoreButtonObjects?.Owner.IsActive = showFindMore && FindAnyItemUI.MayBeOffered;
        m_findMoreButtonObjects?.SetInteractable(FindSettings.Instance.HasDisplayableLocations(enchantmentTemplate.ProductID));
    }

    protected override void OnCreated() => m_findMoreButtonObjects?.Initialize(interactable: OnFindMoreButtonPressed);

    private void OnFindMoreButtonPressed()
    {
        if (!string.IsNullOrEmpty(m_enchantmentTemplate?.ProductID))
            FindAnyItemUI.OpenUI(m_enchantmentTemplate);
    }
}
