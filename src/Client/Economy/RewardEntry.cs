namespace MORV.Client;

/// <summary>
/// The entry for rewards that don't have one of their own: the picture on a background in the colour of the rarity, and the amount.
/// </summary>
public sealed class RewardEntry : EntryVisual
{
    [FromLayout] private readonly Image m_icon = null!;

    /// <summary>A picture of the whole hero in the landscape of their element. It covers the icon.</summary>
    [FromLayout] private readonly Image? m_heroPicture;
    [FromLayout] private readonly List<Image> m_tinted = [];
    [FromLayout] private readonly TooltipArea m_tooltip = null!;
    [FromLayout] private readonly Label? m_name;
    [FromLayout] private readonly Label? m_amount;

    /// <summary>The amount, or what kind of hero or item it is if there is only one.</summary>
    [FromLayout] private readonly Label? m_note;

    /// <summary>The background colour for rewards without a rarity.</summary>
    [FromLayout] private readonly Color m_plainColor;

    private MORVDisplayInfo? m_info;

    public override Animator? Animator => Owner.Get<Animator>();

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        m_info = displayInfo as MORVDisplayInfo;
        if (m_info is not { } info)
            return;

        var rarity = info.Rarity();
        m_icon.ApplySprite(info.SpriteTID);
        m_heroPicture?.Owner.IsActive = info.OriginalObject is CombatantTemplate;
        if (info.OriginalObject is CombatantTemplate hero)
            m_heroPicture?.ApplySprite(hero.PictureTID("card"));
        var color = rarity.RarityColor() ?? m_plainColor;
        m_tinted.ForEach(image => image.Color = color);
        m_name.SetText(info.Name);
        m_tooltip.Describe(info.Name, info.Description);

        var isOneOfAKind = rarity is not null || info.OriginalObject is PlayerCustomizationOptionTemplate;
        var isCounted = info.BalanceDisplay != BalanceDisplayType.Off && info.MaxAmount > (isOneOfAKind ? 1 : 0);
        string Amount() => isCounted ? GameManager.Session.LocSettings.GetTextForRange(info.MinAmount, info.MaxAmount) : "";
        m_amount.SetWords(Amount);
        if (isCounted)
            m_note.SetWords(Amount);
        else
            m_note.SetText(info.OriginalObject is InventoryItemTemplate item ? ItemKinds.NoteFor(item) : rarity?.DisplayName);

        CreateDisplayInfoOverlay(info.GetEntryOverlayTID());
    }

    public override void DefaultClickAction()
    {
        if (m_info is AppearanceDisplayInfo { SaveData: { } item })
            InventoryItemInspectorUI.OpenUI(item);
        else if (OnScreen.Of<IInspectable>(m_info?.OriginalObject) is { } inspected)
            inspected.ShowGenericInspector();
        else
            m_tooltip.ShowTooltip();
    }
}

public static class DisplayInfoRarity
{
    /// <summary>The hero that the reward stands for, whole or as shards; null for all other rewards.</summary>
    public static CombatantTemplate? GetAssociatedCombatant(this MORVDisplayInfo info) => info.OriginalObject as CombatantTemplate
        ?? GameManager.Session.Loader.LoadAsset<CombatantTemplate>((info.OriginalObject as CurrencyTemplate)?.AssociatedCombatant ?? 0);

    /// <summary>The starting rank of the hero or item; 0 for rewards without a rank.</summary>
    public static int GetStartingRank(this MORVDisplayInfo info) => ProgressionMappingTemplate.CreateStartingProgress(
        info.GetAssociatedCombatant()?.m_progressionMappingTID
            ?? (info.OriginalObject as InventoryItemTemplate)?.m_progressionMappingTID ?? 0,
        GameManager.Session.Loader).HeroRank;

    /// <summary>Null for rewards without a rarity, such as gold.</summary>
    public static DescriptorTemplate? Rarity(this MORVDisplayInfo info)
    {
        var session = GameManager.Session;
        var descriptors = (info.OriginalObject as InventoryItemTemplate)?.Descriptors ?? info.GetAssociatedCombatant()?.DescriptorTIDs
            ?? (info.OriginalObject as IHasDescriptors)?.DescriptorTIDs;
        return session.Loader.LoadAsset<DescriptorTemplate>(session.GameSettings.GetRarityDescriptor(descriptors));
    }
}
