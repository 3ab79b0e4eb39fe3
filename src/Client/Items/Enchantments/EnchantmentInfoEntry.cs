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
    private Routine? m_hideOnClickCR;

    public int RarityTID => m_rarityTID;

    /// <summary>Shows the card that is made for the enchantment, and hides the others.</summary>
    /// <param name="enchantment">Null hides all.</param>
    public static EnchantmentInfoEntry? FindEntryOfCorrectRarity(
        IReadOnlyList<EnchantmentInfoEntry> entries, InventoryItemTemplate? enchantment)
    {
        var rarity = Session.GameSettings.GetRarityDescriptor(enchantment?.Descriptors);
        var chosen = enchantment is null ? null : entries.FirstOrDefault(entry => entry.RarityTID == rarity) ?? entries.FirstOrDefault();
        foreach (var entry in entries)
            entry.Owner.IsActive = entry == chosen;
        return chosen;
    }

    /// <summary>The same, but nothing is shown where no card is made for exactly that rarity.</summary>
    public static EnchantmentInfoEntry? FindInfoEntryOfCorrectRarity(
        IReadOnlyList<EnchantmentInfoEntry> entries, InventoryItemTemplate? enchantment)
    {
        var rarity = Session.GameSettings.GetRarityDescriptor(enchantment?.Descriptors);
        var chosen = enchantment is null ? null : entries.FirstOrDefault(entry => entry.RarityTID == rarity);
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

    /// <summary>The next key or touch hides the card. Asked once more before that, it stays.</summary>
    /// <param name="onComplete">Called when the card is gone, or at once when it stays.</param>
    public void SetHideOnClick(Action? onComplete)
    {
        if (m_hideOnClickCR is null or { IsDone: true })
        {
            m_hideOnClickCR = Runnable.Run(HideOnClickCR(onComplete));
            return;
        }

        StopHideOnClick();
        onComplete?.Invoke();
    }

    protected override void OnDeactivated() => StopHideOnClick();

    protected override void OnCreated() => m_findMoreButtonObjects?.Initialize(interactable: OnFindMoreButtonPressed);

    /// <summary>It runs apart from the card, whose own routines would end with it.</summary>
    private IEnumerator HideOnClickCR(Action? onComplete)
    {
        yield return Wait.Until(() => Input.AnyWentDown);
        m_hideOnClickCR = null;
        Owner.IsActive = false;
        for (var frames = 0; frames < 3; frames++)
            yield return Wait.Frame;
        onComplete?.Invoke();
    }

    private void StopHideOnClick()
    {
        m_hideOnClickCR?.Cancel();
        m_hideOnClickCR = null;
    }

    private void OnFindMoreButtonPressed()
    {
        if (!string.IsNullOrEmpty(m_enchantmentTemplate?.ProductID))
            FindAnyItemUI.OpenUI(m_enchantmentTemplate);
    }
}
