namespace MORV.Client;

/// <summary>An item as a tile in the colour of its rarity, or the empty place for one.</summary>
public sealed class InventoryItemEntry : EntryVisual
{
    private readonly Image m_ground = null!, m_picture = null!, m_face = null!, m_enchantment = null!, m_equippedHeroIcon = null!;
    private readonly Label m_level = null!;
    private readonly SceneObject m_checkedAnchor = null!, m_grayedOutAnchor = null!;
    private readonly SceneObject m_lockedSlotAnchor = null!, m_lockedItemAnchor = null!, m_newAnchor = null!;

    /// <summary>Everything that a tile shows. It outlives the tile, which a list hands on when it scrolls away.</summary>
    /// <param name="saveData">Null: an empty slot.</param>
    public sealed class EntryInitData(ItemSaveData? saveData, Action? onClicked = null)
    {
        public ItemSaveData? SaveData { get; } = saveData;
        public Action? OnClicked { get; } = onClicked;
        public bool CanEquip { get; init; } = true;
        public bool EnableEquippedHero { get; init; }
        public bool ShowsNew { get; init; }
        public bool Highlighted { get; set; }
        public bool Checked { get; set; }
        public bool IsLocked => SaveData is null && !CanEquip;
    }

    public EntryInitData? InitData { get; private set; }

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is not AppearanceDisplayInfo { OriginalObject: InventoryItemTemplate template } info)
            return;

        var item = info.SaveData ?? ItemSaveData.CreateItemSaveData(template, Session, createUninstanced: true);
        Initialize(new(item, () => InventoryItemInspectorUI.OpenUI(item)));
        CreateDisplayInfoOverlay(info.GetEntryOverlayTID());
    }

    public void Initialize(EntryInitData data)
    {
        InitData = data;
        var (session, item) = (GameManager.Session, data.SaveData);
        var rarity = Path.GetFileName(item?.Template.GetRarityDescriptor(session)?.ContentPath) ?? "common";
        m_ground.Style = data.IsLocked ? "well" : "slot";
        m_ground.Color = item is null ? new(1, 1, 1) : Theme.Color($"rarity.{rarity}");

        var face = item is null ? null : DiceDetails.EmblemOf(item.Template);
        Show(m_face, face?.UISpriteTID);
        Show(m_picture, face is null ? item?.Template.Appearance?.SpriteTID : null);
        Show(m_enchantment, AmuletDetails.EnchantmentOf(item)?.Appearance?.SpriteTID);
        Show(m_equippedHeroIcon, data.EnableEquippedHero ? item?.Wearer?.GetTemplate(session.Loader)?.Appearance?.SpriteTID : null);

        m_level.Owner.IsActive = item is { Instanced: true };
        m_level.SetNumber(item?.Progress.LevelDisplay ?? 0);
        SetHighlighted(data.Highlighted);
        m_checkedAnchor.IsActive = data.Checked;
        m_grayedOutAnchor.IsActive = item is not null && !data.CanEquip;
        m_lockedSlotAnchor.IsActive = data.IsLocked;
        m_lockedItemAnchor.IsActive = item is { Locked: true };
        m_newAnchor.IsActive = data.ShowsNew && item is { IsEquipped: false }
            && PlayerDataManager.Instance.IsItemUnseen(item.InventoryID);
    }

    protected override void OnActivated() => SetHighlighted(InitData is { Highlighted: true });

    protected override void DefaultClickAction() => InitData?.OnClicked?.Invoke();

    private static void Show(Image image, int? spriteTID)
    {
        image.Owner.IsActive = spriteTID is not null;
        if (spriteTID is { } shown)
            image.ApplySprite(shown);
    }
}
