using System.Globalization;

namespace MORV.Client;

/// <summary>
/// The tile of an item, in the colour of its rarity, or of a slot for one. Subclasses add the parts that only their type has, and the
/// badge.
/// </summary>
public abstract partial class InventoryItemEntry : EntryVisual, IForgetsData
{
    /// <summary>The badge. It has one alert for each <see cref="AlertGroupID"/>, starting with 0.</summary>
    [FromLayout] private readonly AlertItem? m_alertItem;

    [FromLayout] private readonly Image? m_ground;

    /// <summary>The style of the background of an unlocked, empty slot.</summary>
    [FromLayout] private readonly string m_emptyStyle = "slot";

    [FromLayout] private readonly List<AppearanceVisualPanel> m_appearanceVisualPanels = [];
    [FromLayout] private readonly List<Image> m_ownerIcons = [];
    [FromLayout] private readonly List<SceneObject> m_equippedAnchors = [], m_emptyAnchors = [], m_notEmptyAnchors = [], m_lockedAnchors = [];
    [FromLayout] private readonly List<ProgressionVisual> m_progressionVisuals = [];
    [FromLayout] private readonly SceneObject? m_grayedOutHightlightedAnchor, m_grayedOutAnchor, m_notGrayedOutAnchor;
    [FromLayout] private readonly SceneObject? m_levelAnchor, m_levelPreviewAnchor, m_levelFloatTextAnchor;
    [FromLayout] private readonly SceneObject? m_checkedAnchor, m_sellModeLockedAnchor, m_equippedHeroAnchor;
    [FromLayout] private readonly Image? m_equippedHeroIcon;

    /// <summary>Objects whose names let the tutorial find the tile: by list and item, and by skill and slot.</summary>
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private string? m_tutorialAdditionalName;

    /// <summary>Which alerts the badge shows.</summary>
    public enum AlertGroupID
    {
        Off = -1,

        /// <summary>Something fits the empty slot.</summary>
        CharacterSlot = 0,

        /// <summary>The player hasn't seen the item.</summary>
        InventorySlot = 1,

        /// <summary>Decided by the list's parent.</summary>
        Parent = 2,
    }

    public EntryInitData? InitData { get; private set; }

    /// <summary>Where gained levels float up from.</summary>
    public SceneObject LevelFloatTextAnchor => m_levelFloatTextAnchor ?? Owner;

    protected InventoryItemTemplate? Template => InitData?.ItemTemplate;

    /// <summary>Gets a tile from the pool and fits it into the anchor. The caller initialises the tile, and releases it again.</summary>
    /// <returns>Null if there is no such layout.</returns>
    public static InventoryItemEntry? GetFromPool(int entryTID, SceneObject? anchor)
    {
        var entry = GameObjectPool.GetFromPool<InventoryItemEntry>(entryTID, anchor);
        entry?.ObjectTransform.FullReset(resetAnchor: true);
        entry?.Owner.IsActive = true;
        return entry;
    }

    /// <summary>Shows an item that is only described, such as a reward.</summary>
    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        Initialize(displayInfo, hideLevel: true, uiMarker);
    }

    /// <summary>Shows the item. If the info describes something else, the tile stays as it is.</summary>
    public void Initialize(DisplayInfo? displayInfo, bool hideLevel, string? uiMarker)
    {
        if (displayInfo is not AppearanceDisplayInfo { OriginalObject: InventoryItemTemplate template } info)
            return;

        var item = info.SaveData ?? ItemSaveData.CreateItemSaveData(template, Session, createUninstanced: true);
        Initialize(new(item, canEquip: true, hideLevel), uiMarker, info.GetEntryOverlayTID());
    }

    /// <param name="uiMarker">The list or panel that shows the tile.</param>
    /// <param name="overlayTID">The symbol on top of the tile. 0 if there is none.</param>
    public void Initialize(EntryInitData data, string? uiMarker, int overlayTID = tid.NULL)
    {
        InitData = data;
        SetTutorialNames(data, uiMarker);
        Owner.Name = Path.GetFileName(data.ItemTemplate?.ContentPath) ?? $"slot{data.SlotIndex}";
        SetUpNotification(data.NotificationCombatant);
        SetHighlighted(data.Highlighted);
        SetGrayedOut(data.GrayedOut, alsoLockedAnchors: false);
        CreateDisplayInfoOverlay(overlayTID);
        Refresh();
    }

    public virtual void Refresh()
    {
        var item = InitData?.SaveData;
        ShowGround();
        m_appearanceVisualPanels.ForEach(panel => panel.Initialize(Template?.Appearance));

        var wearer = item?.Wearer?.GetTemplate(Session.Loader)?.Appearance?.SpriteTID ?? tid.NULL;
        m_ownerIcons.ForEach(icon => icon.ApplySprite(wearer));
        m_equippedAnchors.ForEach(anchor => anchor.IsActive = item is { IsEquipped: true });
        m_notEmptyAnchors.ForEach(anchor => anchor.IsActive = Template is not null);
        m_emptyAnchors.ForEach(anchor => anchor.IsActive = Template is null);
        m_lockedAnchors.ForEach(anchor => anchor.IsActive = InitData is not { CanEquip: true });
        SetChecked(InitData is { Checked: true });
        RefreshSellModeLockStatus(InitData is { EnableSellLock: true });
        RefreshProgressionVisuals();
        RefreshLevelAnchor();
        RefreshEquippedHero();
    }

    /// <summary>Shows who is wearing the item, if the tile's data says so.</summary>
    public void RefreshEquippedHero()
    {
        var wearer = InitData?.SaveData?.Wearer?.GetTemplate(Session.Loader);
        if (wearer is not null)
            m_equippedHeroIcon?.ApplySprite(wearer.Appearance?.SpriteTID ?? tid.NULL);
        m_equippedHeroAnchor?.IsActive = InitData is { EnableEquippedHero: true } && wearer is not null;
    }

    /// <summary>Shows a level other than the item's own, during a preview or a count-up.</summary>
    public void UpdateForProgress(ProgressionSaveData? progress, bool isPreview) => UpdateProgressionVisuals(progress, isPreview);

    public void UpdateProgressionVisuals(ProgressionSaveData? progress, bool isPreview)
    {
        m_progressionVisuals.ForEach(visual => visual.Initialize(progress, Template?.m_progressionMappingTID ?? tid.NULL));
        m_levelAnchor?.IsActive = !isPreview;
        m_levelPreviewAnchor?.IsActive = isPreview;
    }

    public void RefreshProgressionVisuals() => UpdateProgressionVisuals(InitData?.SaveData?.Progress, isPreview: false);

    public void RefreshLevelAnchor() => m_levelAnchor?.IsActive = InitData is { HideLevel: false };

    public override void SetHighlighted(bool value)
    {
        base.SetHighlighted(value);
        m_grayedOutHightlightedAnchor?.IsActive = value;
    }

    public void SetChecked(bool value) => m_checkedAnchor?.IsActive = value;

    /// <param name="alsoLockedAnchors">True for a slot that hasn't been bought yet.</param>
    public void SetGrayedOut(bool value, bool alsoLockedAnchors)
    {
        m_grayedOutAnchor?.IsActive = value;
        m_notGrayedOutAnchor?.IsActive = !value;
        if (alsoLockedAnchors)
            m_lockedAnchors.ForEach(anchor => anchor.IsActive = value);
    }

    /// <summary>Marks an item that the player has locked while items are being sold.</summary>
    public void RefreshSellModeLockStatus(bool enable) =>
        m_sellModeLockedAnchor?.IsActive = enable && InitData?.SaveData is { Locked: true };

    /// <summary>Shows the item's selling price as a floating text.</summary>
    public void EmitSellFloatText()
    {
        if (InitData?.SaveData is { } item && item.SellGold is not 0 and var gold)
            FloatTextManager.EmitSellFloatText(Owner, gold);
    }

    public void ClearInitData()
    {
        ClearTutorialName();
        InitData = null;
    }

    public override void DefaultClickAction()
    {
        if (InitData is not { } data)
            return;
        data.ItemClicked();
        SetUpNotification(data.NotificationCombatant);
    }

    /// <summary>Connects the badge to the alerts of the item or slot.</summary>
    protected abstract void SetUpNotification(CombatantSaveData? hero);

    /// <param name="slotKey">The key of an empty slot's alert.</param>
    protected void ShowAlerts(object? slotKey)
    {
        if (InitData is not { AlertGroup: not AlertGroupID.Off } data)
            DisableAlerts();
        else if (data.AlertGroup == AlertGroupID.InventorySlot)
            ActivateAlertItem(data.SaveData?.InventoryID, AlertGroupID.InventorySlot);
        else
            ActivateAlertItem(slotKey, AlertGroupID.CharacterSlot);
    }

    protected void ActivateAlertItem(object? optionalData, AlertGroupID group)
    {
        if (m_alertItem is null)
            return;

        m_alertItem.SetOptionalData(null);
        m_alertItem.SetAllGroupsActive(false);
        m_alertItem.Owner.IsActive = true;
        m_alertItem.SetGroupActive((int)group, true);
        m_alertItem.SetOptionalData(optionalData, (int)group);
    }

    protected void DisableAlerts()
    {
        m_alertItem?.SetOptionalData(null);
        m_alertItem?.SetAllGroupsActive(false);
        m_alertItem?.Owner.IsActive = false;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        DisableAlerts();
        SetChecked(false);
        m_ownerIcons.ForEach(SpriteHelpers.ClearSprite);
        ClearInitData();
        SetGrayedOut(false, alsoLockedAnchors: false);
    }

    private void SetTutorialNames(EntryInitData data, string? uiMarker)
    {
        ClearTutorialName();
        m_tutorialAdditionalName = string.Create(
            CultureInfo.InvariantCulture, $"{(data.SkillTID == tid.NULL ? "" : $"{data.SkillTID}_")}Slot{data.SlotIndex}");
        foreach (var it in m_tutorialObjects)
        {
            if (data.ItemTemplate is { } template)
                it.NamePostfix = string.Create(CultureInfo.InvariantCulture, $"_{uiMarker}_{template.TID}");
            it.RegisterAdditionalName(m_tutorialAdditionalName);
        }
    }

    private void ClearTutorialName()
    {
        m_tutorialObjects.ForEach(it => it.UnregisterAdditionalName(m_tutorialAdditionalName));
        m_tutorialAdditionalName = null;
    }

    private void ShowGround()
    {
        var rarity = Path.GetFileName(Template?.GetRarityDescriptor(Session)?.ContentPath) ?? "common";
        m_ground?.Style = Template is not null ? "slot" : InitData is { IsLocked: true } ? "well" : m_emptyStyle;
        m_ground?.Color = Template is null ? new(1, 1, 1) : Theme.Color($"rarity.{rarity}");
    }
}
