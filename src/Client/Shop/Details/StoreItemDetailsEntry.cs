namespace MORV.Client;

/// <summary>One thing that a shop item contains or may contain: its picture, name and amount, and whether it's a bonus.</summary>
public sealed class StoreItemDetailsEntry : Component
{
    private const string INV_ITEM_UI_MARKER = "StoreItemDetailsEntry";

    [FromLayout] private readonly Label m_nameText = null!;
    [FromLayout] private readonly SceneObject m_visualAnchor = null!, m_iconAnchor = null!, m_bonusAnchor = null!;
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label? m_amountText, m_minMaxText;
    [FromLayout] private readonly SceneObject? m_amountAnchor, m_minMaxAnchor;

    /// <summary>The entry for everything that doesn't define one of its own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_entryTID;

    private EntryVisual? m_entry;
    private DescriptorTemplate? m_descriptor;

    [PublicAPI]
    public void Initialize(string skuID, int amount, bool bonus) => Initialize(skuID, amount, amount, bonus);

    public void Initialize(string skuID, int minAmount, int maxAmount, bool bonus)
    {
        m_descriptor = null;
        SetSKU(skuID, minAmount == maxAmount ? minAmount : 0);
        SetMinMax(minAmount, maxAmount);
        SetBonus(bonus);
    }

    public void Initialize(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus)
    {
        m_descriptor = descriptor;
        m_nameText.SetText(descriptor.DisplayName);
        SetMinMax(minAmount, maxAmount);
        CreateEntry(descriptor.CreateDisplayInfo(MORVDisplayInfo.NO_AMOUNT), tid.NULL);
        m_iconAnchor.IsActive = m_entry is null;
        m_visualAnchor.IsActive = m_entry is not null;
        m_icon.ApplySprite(descriptor.UISpriteTID);
        SetBonus(bonus);
    }

    /// <param name="amount">0 if the amount isn't certain.</param>
    public void SetSKU(string skuID, int amount)
    {
        m_iconAnchor.IsActive = false;
        m_visualAnchor.IsActive = true;
        if (Session.ItemFactory.GetCreator(skuID)?.CreateDisplayInfo(Session, new ItemCreateParams { Quantity = amount })
            is [MORVDisplayInfo info, ..])
            CreateEntry(info, m_entryTID);
    }

    [PublicAPI]
    public void SetAmount(int amount) => SetMinMax(amount, amount);

    public void SetMinMax(int min, int max)
    {
        var isRange = min != max;
        m_amountAnchor?.IsActive = !isRange;
        m_minMaxAnchor?.IsActive = isRange;
        AmountLabels.Show(m_amountText, m_minMaxText, min, max, isRange);
    }

    public void SetBonus(bool bonus) => m_bonusAnchor.IsActive = bonus;

    public void DestroyEntry()
    {
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = null;
    }

    /// <param name="usualTID">The entry for things that don't define one of their own, or 0 for none.</param>
    public void CreateEntry(MORVDisplayInfo info, int usualTID)
    {
        DestroyEntry();
        var own = info.GetScaledEntryTID();
        m_entry = GameObjectPool.GetFromPool<EntryVisual>(own != tid.NULL ? own : usualTID, m_visualAnchor);
        m_nameText.SetText(info.Name);
        if (m_entry is null)
            return;

        // The row itself shows the amount.
        info.BalanceDisplay = BalanceDisplayType.Off;
        m_entry.Owner.IsActive = true;
        m_entry.ObjectTransform.FullReset(resetAnchor: true);
        m_entry.Initialize(info, INV_ITEM_UI_MARKER);
    }

    [FromLayout]
    public void OnIconAnchorClicked() => OnScreen.Of<IInspectable>(m_descriptor)?.ShowGenericInspector();

    protected override void OnDeactivated()
    {
        DestroyEntry();
        SpriteHelpers.ClearSprite(m_icon);
    }
}
