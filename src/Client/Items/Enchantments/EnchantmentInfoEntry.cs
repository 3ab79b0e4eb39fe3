namespace MORV.Client;

/// <summary>A card that describes an enchantment. Screens have a card for each rarity with its own look.</summary>
public sealed class EnchantmentInfoEntry : Component
{
    /// <summary>The rarity that this card is for. 0 if it is for all that have no card of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_rarityTID;

    [FromLayout] private readonly AppearanceVisualPanel? m_appearance;
    [FromLayout] private readonly SceneObject? m_balanceAnchor;
    [FromLayout] private readonly Label? m_balanceText;
    [FromLayout] private readonly ButtonObjects? m_findMoreButtonObjects;

    private InventoryItemTemplate? m_enchantmentTemplate;
    private Routine? m_hideOnClickCR;

    public int RarityTID => m_rarityTID;

    /// <summary>Shows the card that fits the enchantment best, and hides the others.</summary>
    /// <param name="enchantment">Null hides all cards.</param>
    public static EnchantmentInfoEntry? FindEntryOfCorrectRarity(
        IReadOnlyList<EnchantmentInfoEntry> entries, InventoryItemTemplate? enchantment)
    {
        var rarity = Session.GameSettings.GetRarityDescriptor(enchantment?.Descriptors);
        var chosen = enchantment is null ? null : entries.FirstOrDefault(entry => entry.RarityTID == rarity) ?? entries.FirstOrDefault();
        foreach (var entry in entries)
            entry.Owner.IsActive = entry == chosen;
        return chosen;
    }

    /// <summary>Like <see cref="FindEntryOfCorrectRarity"/>, but hides all cards if there is none for exactly that rarity.</summary>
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

    /// <summary>Hides the card at the next key press or touch. A second call before that cancels this, and the card stays.</summary>
    /// <param name="onComplete">Called once the card is hidden, or at once if it stays.</param>
    [PublicAPI]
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

    public void OnFindMoreButtonPressed()
    {
        if (!string.IsNullOrEmpty(m_enchantmentTemplate?.ProductID))
            FindAnyItemUI.OpenUI(m_enchantmentTemplate);
    }

    protected override void OnDeactivated() => StopHideOnClick();

    protected override void OnCreated() => m_findMoreButtonObjects?.Initialize(interactable: OnFindMoreButtonPressed);

    /// <summary>Doesn't run on the card itself, because hiding the card would end the routine.</summary>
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
}
