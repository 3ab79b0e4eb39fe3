using System.Globalization;

namespace MORV.Client;

/// <summary>
/// The details of an item: its tile, name and power, and the buttons that equip, unequip, upgrade and lock it. A screen has a panel for
/// each kind and rarity with its own look, and shows the one that fits.
/// </summary>
public abstract class InventoryItemDetailsPanel : Component
{
    protected const string ANIM_SHOWUPGRADE = "tUpgrade";

    /// <summary>The fraction of the count-up during which the tile's level is highlighted.</summary>
    private const float PREVIEW_PART = 0.2f;

    /// <summary>The rarity that this panel is for. 0 if it is for all that have no panel of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_rarityTID;

    [FromLayout, TemplateIDField] private readonly int m_upgradeFloatTextTID;
    [FromLayout] private readonly float m_upgradeSpeed = 0.5f;
    [FromLayout] private readonly Label? m_nameText, m_descriptionText, m_power, m_upgradePower;
    [FromLayout] private readonly SceneObject? m_powerParent, m_entryAnchor, m_buttonsRoot;

    /// <summary>Where the gained levels float up from if the item has no tile.</summary>
    [FromLayout] private readonly SceneObject? m_levelGainAnchor;

    [FromLayout] private readonly Animator? m_animator;

    /// <summary>Shown if the hero can wear the item.</summary>
    [FromLayout] private readonly CoreButton? m_equipButtonOn;

    /// <summary>Shown in the same place if the hero can't wear the item.</summary>
    [FromLayout] private readonly CoreButton? m_equipButtonOff;

    [FromLayout] private readonly Button? m_unequipButton, m_upgradeButton, m_viewButton, m_lockButton, m_closeButton;
    [FromLayout] private readonly SceneObject? m_lockedIndicatorAchor, m_unlockedIndicatorAnchor;

    /// <summary>Objects that the tutorial finds by name. The TID of the item's template is appended to it.</summary>
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private int m_overrideSlotIndex = MORVConsts.INVALID_INDEX, m_overrideSkillTID;

    public int RarityTID => m_rarityTID;

    /// <summary>The item, with its slot if it is worn.</summary>
    public InventoryItemEntry.EntryInitData? SlotEntry { get; private set; }

    /// <summary>The stats in the order in which they are shown, so that the upgrade screen can pass them back in.</summary>
    public List<int>? SeenStats { get; protected set; }

    /// <summary>Null in the inspector and on the upgrade screens.</summary>
    public InventoryItemComparisonPanel? ParentPanel => Owner.GetAbove<InventoryItemComparisonPanel>();

    protected abstract string InvItemUIMarker { get; }

    /// <summary>The hero for whom the buttons equip and unequip the item.</summary>
    protected CombatantInstance? Combatant { get; private set; }

    protected ISlotInfo? OverrideSlotInfo { get; private set; }

    protected InventoryItemEntry? ItemEntry { get; private set; }

    /// <summary>Whether the panel previews an upgrade.</summary>
    protected bool IsUpgradePanel { get; private set; }

    protected bool EquipBtnEnabled { get; private set; }

    protected int NumLevelsToUpgrade { get; set; } = 1;

    // The values shown last, from which an upgrade counts up.
    protected int LevelValue { get; private set; }

    protected int PowerValue { get; private set; }

    protected ItemSaveData? Item => SlotEntry?.SaveData;

    protected int SkillTID => m_overrideSkillTID != tid.NULL ? m_overrideSkillTID : SlotEntry?.SkillTID ?? tid.NULL;

    protected int SlotIndex => m_overrideSlotIndex >= 0 ? m_overrideSlotIndex : SlotEntry?.SlotIndex ?? 0;

    protected ISlotInfo? SlotInfo => OverrideSlotInfo ?? SlotEntry?.SlotInfo;

    /// <summary>Shows the panel that fits the item best, and hides the others.</summary>
    /// <returns>Null if there are no panels.</returns>
    public static InventoryItemDetailsPanel? FindPanelOfCorrectRarity(IReadOnlyList<InventoryItemDetailsPanel> panels, int itemTID)
    {
        var template = Session.Loader.LoadAsset<InventoryItemTemplate>(itemTID);
        var rarity = Session.GameSettings.GetRarityDescriptor(template?.Descriptors);
        var chosen = panels.Where(panel => panel.IsFor(template)).OrderBy(panel => panel.RarityTID != rarity).FirstOrDefault()
            ?? panels.FirstOrDefault();
        foreach (var panel in panels)
            panel.Owner.IsActive = panel == chosen;
        return chosen;
    }

    public static bool ItemIsEquippedBy(string? combatantInventoryID, ItemSaveData item) =>
        !InventoryHelpers.IsBadInventoryID(combatantInventoryID) && item.EquippedToCombatant == combatantInventoryID;

    /// <param name="combatant">Null if the item is only being looked at.</param>
    /// <param name="overrideSlotIndex">If negative, the entry's slot index is used.</param>
    /// <param name="overrideSlotInfo">If null, the entry's slot is used.</param>
    /// <param name="overrideSkillTID">If 0, the entry's skill is used.</param>
    public virtual void Initialize(
        InventoryItemEntry.EntryInitData? slotEntry, CombatantInstance? combatant = null,
        int overrideSlotIndex = MORVConsts.INVALID_INDEX, ISlotInfo? overrideSlotInfo = null, int overrideSkillTID = tid.NULL,
        List<int>? overrideStatOrder = null, bool isUpgradePanel = false)
    {
        SlotEntry = slotEntry;
        Combatant = combatant;
        SeenStats = overrideStatOrder;
        IsUpgradePanel = isUpgradePanel;
        m_overrideSlotIndex = overrideSlotIndex;
        OverrideSlotInfo = overrideSlotInfo;
        m_overrideSkillTID = overrideSkillTID;
        if (Item is { Instanced: true } item && AlertHelpers.MayMarkItemsSeen)
            PlayerDataManager.Instance.MarkItemSeen(item.InventoryID);
        var postfix = slotEntry?.ItemTemplate?.TID.ToString(CultureInfo.InvariantCulture) ?? "Empty";
        m_tutorialObjects.ForEach(it => it.NamePostfix = postfix);
        Refresh();
    }

    public virtual void Refresh() => UpdateItemEntry();

    public virtual void Cleanup()
    {
        SlotEntry = null;
        SetVisualsAsEmpty();
        NumLevelsToUpgrade = 1;
    }

    /// <returns>The inventory id of the item in that slot. Null if there is no hero.</returns>
    [PublicAPI]
    public abstract string? GetEquippedItem(int slotIndex);

    /// <summary>Animates the change from the values shown before the upgrade to the current ones.</summary>
    public abstract void AnimateUpgrade(Action? onComplete);

    public virtual bool CanEquip() => false;

    /// <summary>Previews the item with that many more levels.</summary>
    public virtual void ShowUpgrades(int upgradeByXLevels, bool overrideInit, bool showPreview) => NumLevelsToUpgrade = upgradeByXLevels;

    public void ResetNumLevelsToUpgrade() => NumLevelsToUpgrade = 0;

    /// <summary>Sets the item's new record without refreshing the panel, because an animation still shows the old values.</summary>
    public void SetWithoutRefresh(InventoryItemEntry.EntryInitData entry) => SlotEntry = entry;

    public void ShowPowerText(bool isUpgrade)
    {
        m_upgradePower?.Owner.IsActive = isUpgrade;
        m_power?.Owner.IsActive = !isUpgrade;
    }

    public virtual void OnEquipButtonClicked()
    {
        if (Item is not { } item || Combatant is not { SaveData: { } hero })
            return;
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        ItemRequests.Equip(item, hero, SlotIndex, SkillTID, () => ParentPanel.OrNone()?.DeselectReplacementItem());
    }

    public virtual void OnUpgradeBtnClicked()
    {
    }

    public virtual void OnViewBtnClicked()
    {
    }

    public void OnUnequipButtonClicked()
    {
        if (Item is not { IsEquipped: true, Instanced: true } item)
            return;
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        ItemRequests.Unequip(item, () => ParentPanel.OrNone()?.SelectItemInInventory(item.InventoryID));
    }

    public void OnLockBtnClicked()
    {
        if (Item is { } item)
            ItemRequests.SetLocked(item, !item.Locked);
    }

    public void OnCloseButton()
    {
        if (ParentPanel is { } comparison)
            comparison.HidePanel(this);
        else
            UIManager.CloseUI(Owner.GetAbove<InventoryItemInspectorUI>());
    }

    /// <summary>Hides the power, because another text replaces it.</summary>
    protected void HidePower() => m_power?.Owner.IsActive = false;

    /// <summary>Whether the panel is made for this kind of item.</summary>
    protected abstract bool IsFor(InventoryItemTemplate? template);

    protected void SetPower(int power) => m_power.SetNumber(power);

    /// <summary>Shows the upgraded power, next to the current one if it is higher.</summary>
    /// <param name="isLeast">Whether stats that the upgrade unlocks or increases will add more.</param>
    protected void SetUpgradePower(int power, bool isLeast = false) => m_upgradePower.SetText(
        power <= PowerValue ? "UI_AMOUNT" : isLeast ? "BAG_POWER_RAISED_AT_LEAST" : "BAG_POWER_RAISED",
        MadlibBlock.With("AMT", power).AddArg("CUR", PowerValue));

    /// <summary>Returns the power that the item would have with that progress.</summary>
    protected int PowerAt(ProgressionSaveData progress)
    {
        if (Item is not { } item || SlotEntry?.ItemTemplate is not { } template)
            return PowerValue;
        var preview = new ItemSaveData();
        preview.CopyFrom(item, progress);
        return template.GetPowerRating(preview, Session);
    }

    protected void TriggerUpgradeAnimation() => UIUtils.SetTrigger(m_animator, ANIM_SHOWUPGRADE);

    /// <summary>Shows the gains in level and power as floating texts. Returns these gains.</summary>
    protected (int Level, int Power) FloatGains()
    {
        if (Item is not { } item)
            return default;
        var gains = (Level: item.Progress.m_level - LevelValue, Power: item.Power - PowerValue);
        FloatPowerGain(gains.Power);
        FloatGain(gains.Level, ItemEntry?.LevelFloatTextAnchor ?? m_levelGainAnchor, "BAG_LEVEL_GAINED");
        return gains;
    }

    protected void FloatPowerGain(int gain) => FloatGain(gain, m_powerParent ?? m_power?.Owner, "BAG_POWER_GAINED");

    /// <param name="words">Names what has increased, because several texts float up at once.</param>
    protected void FloatGain(int gain, SceneObject? anchor, LocalizationText words)
    {
        if (gain > 0)
            FloatTextUI.OpenUI(m_upgradeFloatTextTID, words, anchor, MadlibBlock.With("AMT", gain));
    }

    /// <summary>Counts level and power up to their new values.</summary>
    /// <param name="showsPreview">Whether the tile's level is highlighted first.</param>
    protected IEnumerator LerpUpgradeValues(int levelGain, int powerGain, bool showsPreview = true)
    {
        var level = LevelValue;
        var power = PowerValue;
        var item = Item!;
        var shown = new ProgressionSaveData(item.Progress);
        ShowPowerText(isUpgrade: false);
        yield return CountUp(t =>
        {
            shown.m_level = (int)(level + t * levelGain);
            ItemEntry?.UpdateForProgress(shown, isPreview: showsPreview && t < PREVIEW_PART);
            SetPower((int)(power + t * powerGain));
        });
        ItemEntry?.UpdateForProgress(item.Progress, isPreview: false);
        SetPower(power + powerGain);
    }

    /// <param name="show">Called each frame with the elapsed fraction of the time, below 1.</param>
    protected IEnumerator CountUp(Action<float> show)
    {
        var timer = new TimerAbsolute(m_upgradeSpeed);
        timer.Reset();
        while (timer.RemainingTime > 0)
        {
            show(timer.NormalizedTime);
            yield return Wait.Frame;
        }
    }

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_equipButtonOn?.Clicked += OnEquipButtonClicked;
        m_equipButtonOff?.Refused += OnEquipButtonClicked; // explains why the item can't be worn
        m_unequipButton?.Clicked += OnUnequipButtonClicked;
        m_upgradeButton?.Clicked += OnUpgradeBtnClicked;
        m_viewButton?.Clicked += OnViewBtnClicked;
        m_lockButton?.Clicked += OnLockBtnClicked;
        m_closeButton?.Clicked += OnCloseButton;
    }

    protected override void OnDeactivated()
    {
        if (!GameManager.ShuttingDown)
            Cleanup();
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
    }

    private void UpdateItemEntry()
    {
        if (SlotEntry is not { SaveData: { } item } entry)
        {
            SetVisualsAsEmpty();
            return;
        }

        ReleaseItemEntry();
        var canEquip = CanEquip();
        if (m_entryAnchor is not null && !CreateItemEntry(entry, item, canEquip))
            return;

        var look = entry.ItemTemplate?.Appearance;
        m_nameText.SetText(look?.Name);
        m_descriptionText.SetText(look?.Desc, entry.Instance?.GenerateMadlibs());

        PowerValue = item.Power;
        LevelValue = item.Progress.m_level;
        m_powerParent?.IsActive = item.Instanced;
        SetPower(PowerValue);
        ShowButtons(entry, item, canEquip);
    }

    private bool CreateItemEntry(InventoryItemEntry.EntryInitData entry, ItemSaveData item, bool canEquip)
    {
        ItemEntry = InventoryItemEntry.GetFromPool(entry.ItemTemplate.EntryTID, m_entryAnchor);
        ItemEntry?.Initialize(
            new(SkillTID, MORVConsts.INVALID_INDEX, SlotIndex, null, canEquip, item, SlotInfo, entry.HideLevel, _ => { })
            {
                EnableEquippedHero = Combatant is not null && !ItemIsEquippedBy(Combatant.InventoryID, item),
            },
            InvItemUIMarker);
        return ItemEntry is not null;
    }

    private void ShowButtons(InventoryItemEntry.EntryInitData entry, ItemSaveData item, bool canEquip)
    {
        bool isOwned = Combatant?.SaveData is { m_unlocked: true }, isWornHere = ItemIsEquippedBy(Combatant?.InventoryID, item);
        EquipBtnEnabled = isOwned && canEquip && !entry.IsLocked;
        m_buttonsRoot?.IsActive = !Session.IsTowerMode && ParentPanel is not { IsSelling: true };
        m_unequipButton?.Owner.IsActive = isWornHere;
        m_unequipButton?.IsInteractable = isOwned;
        m_equipButtonOn?.Owner.IsActive = !isWornHere && EquipBtnEnabled;
        m_equipButtonOff?.Owner.IsActive = !isWornHere && !EquipBtnEnabled;

        m_upgradeButton?.Owner.IsActive = item.Instanced && !item.IsMaxLevel;
        m_viewButton?.Owner.IsActive = item.Instanced && item.IsMaxLevel;
        m_lockedIndicatorAchor?.IsActive = item.Locked;
        m_unlockedIndicatorAnchor?.IsActive = !item.Locked;
        ShowPowerText(isUpgrade: !item.IsMaxLevel && IsUpgradePanel);
    }

    private void SetVisualsAsEmpty()
    {
        ReleaseItemEntry();
        m_nameText.SetText(Session.LocSettings.UnknownText);
        m_descriptionText.SetText(Session.LocSettings.UnknownText);
        SetPower(0);
        SetUpgradePower(0);
        ShowPowerText(isUpgrade: false);
        Button?[] buttons = [m_equipButtonOn, m_equipButtonOff, m_unequipButton, m_upgradeButton, m_viewButton];
        foreach (var button in buttons)
            button?.Owner.IsActive = false;
        m_lockedIndicatorAchor?.IsActive = false;
        m_unlockedIndicatorAnchor?.IsActive = false;
    }

    private void ReleaseItemEntry()
    {
        GameObjectPool.ReleaseToPool(ItemEntry);
        ItemEntry = null;
    }
}
