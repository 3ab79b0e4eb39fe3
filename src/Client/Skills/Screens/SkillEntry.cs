using System.Globalization;

namespace MORV.Client;

/// <summary>A row for one of a hero's skills, with its description, its dice, and buttons to upgrade or unlock it.</summary>
public sealed partial class SkillEntry : EntryVisual, IForgetsData
{
    /// <summary>One for each dice slot, in order.</summary>
    [FromLayout] private readonly List<SceneObject> m_slotAnchors = [];

    [FromLayout] private readonly SkillAppearanceVisualPanel? m_skillAppearanceVisualPanel;
    [FromLayout] private readonly DescriptorVisual? m_skillTypeVisual;

    /// <summary>The description, followed by explanations of the effects that it mentions.</summary>
    [FromLayout] private readonly Label? m_explainedText;

    /// <summary>The dice of any fighter's skill. Used where the slots aren't shown.</summary>
    [FromLayout] private readonly List<Image> m_diceIcons = [];

    /// <summary>The entry for a slot without a die.</summary>
    [FromLayout, TemplateIDField] private readonly int m_emptySlotTID;

    [FromLayout] private readonly Label? m_cooldownText;
    [FromLayout] private readonly SceneObject? m_upgradeButton, m_btnMaxLevel;
    [FromLayout] private readonly ProgressionVisual? m_levelText;

    /// <summary>Shown if the skill can be used. Only for heroes that the player owns.</summary>
    [FromLayout] private readonly List<SceneObject> m_skillUnlockedAnchors = [];

    /// <summary>Shown if the skill's first slot has to be bought. Only for heroes that the player owns.</summary>
    [FromLayout] private readonly List<SceneObject> m_skillLockedAnchors = [];

    /// <summary>Shown if the player can afford the first slot.</summary>
    [FromLayout] private readonly SceneObject? m_notifAnchor;

    [FromLayout] private readonly SkillRankProgressionVisual? m_rankVisuals;

    /// <summary>The price of the first slot, which unlocks the skill.</summary>
    [FromLayout] private readonly CurrencyBalanceVisual? m_cost;

    /// <summary>Parts that the tutorial points at. Their names end with the skill's id.</summary>
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private readonly List<InventoryItemEntry> m_equippedEntries = [];

    /// <summary>The skill's index among those of the hero, or -1 if it isn't one of them.</summary>
    private int m_skillIndex = MORVConsts.INVALID_INDEX;

    public EntryInitData? InitData { get; private set; }

    public int SkillTID => InitData?.Skill?.Template.TID ?? tid.NULL;

    private CombatantInstance? Hero => InitData?.Combatant;

    private IReadOnlyList<DiceSlotInfo> DiceSlots => Hero?.Skills?.GetSlotInfoForSkill(SkillTID)?.SlotInfos ?? [];

    /// <summary>Whether its first slot is still locked, or hasn't been bought.</summary>
    private bool IsLocked =>
        InitData?.SkillInfo?.IsLocked(Hero?.ProgressState) == true || Hero?.ProgressState?.NumSlotsUnlocked(m_skillIndex) == 0;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    public void Initialize(EntryInitData? initData)
    {
        InitData = initData;
        Owner.Name = initData?.Skill?.Template.name ?? nameof(SkillEntry);
        m_tutorialObjects.ForEach(it => it.NamePostfix = SkillTID.ToString(CultureInfo.InvariantCulture));
        Refresh();
    }

    public void Refresh()
    {
        var skill = InitData?.Skill;
        var progress = InitData?.SaveData?.Progress;
        m_skillIndex = Hero?.Skills?.GetSkillIndex(SkillTID) ?? MORVConsts.INVALID_INDEX;
        m_skillAppearanceVisualPanel?.Initialize(
            skill?.Template.Appearance, progress, SkillHelpers.ArgDictToMadLibBlock(skill?.GetArgDict(Session)));
        m_explainedText.SetWords(() => EffectGlossary.WithExplanations(skill?.Describe(progress)));
        m_diceIcons.ShowDiceOf(skill as CombatantSkillInstance);
        RecreateEquippedItems();
        m_skillTypeVisual?.Initialize(Session.GameSettings.GetCombatDieTypeDescriptor(skill?.Template.DescriptorTIDs ?? []));

        var levels = ProgressionHelpers.GetSkillCostTable(SkillTID, Session.Loader);
        var hasNextLevel = (progress?.m_level ?? 0) < (levels?.ProgressCount ?? 0) - 1;
        var isUpgradable = Hero?.SaveData is { m_unlocked: true, IsMercenary: false }
            && InitData?.SkillInfo?.IsLocked(Hero.ProgressState) == false;
        m_upgradeButton?.IsActive = isUpgradable && hasNextLevel;
        m_btnMaxLevel?.IsActive = !hasNextLevel;

        if (Hero?.Template is { } hero)
            m_levelText?.Initialize(progress, hero.m_progressionMappingTID);
        RefreshCooldownText();
        RefreshSkillLockedState();
        RefreshStarVisuals();
    }

    public void RefreshCooldownText()
    {
        if (InitData?.Skill is { } skill)
            m_cooldownText.ShowCooldown(skill.Template, InitData.SaveData?.Progress);
    }

    public void RefreshSkillLockedState()
    {
        var isOwned = Hero?.SaveData is { m_unlocked: true };
        var isLocked = IsLocked;

        // A first slot that was bought may still require a higher level. The slot itself shows that.
        var isForSale = isOwned && isLocked && !DiceSlotInfo.IsPurchased(Hero!.SaveData, m_skillIndex, slotIndex: 0);
        m_notifAnchor?.IsActive = false;
        m_skillUnlockedAnchors.ForEach(anchor => anchor.IsActive = isOwned && !isLocked);
        m_skillLockedAnchors.ForEach(anchor => anchor.IsActive = isForSale);
        if (!isForSale || m_equippedEntries.Count == 0)
            return;

        var cost = Hero!.Template!.CostsOf(Hero.RankCost(m_skillIndex, slot: 0)).FirstOrDefault();
        m_cost?.Initialize(cost);
        m_notifAnchor?.IsActive = cost is not null && Session.CanSpendAmount(cost.ID, cost.Amount);
    }

    public void RefreshStarVisuals() => m_rankVisuals?.Initialize(Hero, InitData?.Skill as CombatantSkillInstance);

    public void RecreateEquippedItems()
    {
        DestroyEquippedItems();
        CreateEquippedItems();
    }

    public void DestroyEquippedItems() => GameObjectPool.ReleaseAllToPool(m_equippedEntries);

    public void CreateEquippedItems()
    {
        DestroyEquippedItems();
        if (InitData?.SaveData is not { } skill)
            return;

        foreach (var ((index, slot), anchor) in DiceSlots.Index().Zip(m_slotAnchors))
            CreateDieEntry(Session.GetItemSaveData(skill.GetEquippedItem(index)), slot, index, anchor);
    }

    public InventoryItemEntry? GetEquippedEntry(int slotIndex) =>
        m_equippedEntries.Find(entry => entry.InitData?.SlotIndex == slotIndex);

    /// <param name="selectedSlotIndex">-1 for none.</param>
    public void SetDieHighlighted(int selectedSlotIndex) =>
        m_equippedEntries.ForEach(entry => entry.SetHighlighted(entry.InitData?.SlotIndex == selectedSlotIndex));

    public void ClearInitData() => InitData = null;

    public void OnDieClicked(InventoryItemEntry.EntryInitData die) => InitData?.ItemClicked(die);

    public override void DefaultClickAction() => throw NotFromDisplayInfo();

    [FromLayout]
    public void OnUpgradeButton() => SkillUpgradeUI.OpenUI(InitData);

    [FromLayout]
    public void OnInfoButton() => SkillInspectorUI.OpenUI(InitData);

    /// <summary>Does the same as a click on the locked first slot.</summary>
    [FromLayout]
    public void OnUnlockClicked()
    {
        if (m_equippedEntries.Count > 0 && DiceSlots is [var first, ..])
            OnDieClicked(DataFor(die: null, first, slotIndex: 0, canEquip: false));
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearInitData();
        DestroyEquippedItems();
    }

    private void CreateDieEntry(ItemSaveData? die, DiceSlotInfo slot, int slotIndex, SceneObject anchor)
    {
        var entryTID = die?.GetTemplate(Session.Loader).ScaledEntryTID is not (null or tid.NULL) and int own ? own : m_emptySlotTID;
        if (InventoryItemEntry.GetFromPool(entryTID, anchor) is not { } entry)
            return;

        var isLocked = slot.IsSkillLocked(Hero?.SaveData, m_skillIndex, slotIndex);
        var data = DataFor(die, slot, slotIndex, canEquip: !isLocked);
        data.GrayedOut = isLocked;
        entry.Initialize(data, SkillTID.ToString(CultureInfo.InvariantCulture));
        entry.Owner.Name = $"slot-{m_skillIndex}-{slotIndex}";
        m_equippedEntries.Add(entry);
    }

    private InventoryItemEntry.EntryInitData DataFor(ItemSaveData? die, DiceSlotInfo slot, int slotIndex, bool canEquip) => new(
        InitData?.SaveData?.SkillTID ?? tid.NULL, m_skillIndex, slotIndex, Hero?.SaveData, canEquip, die, slot, hideLevel: false,
        OnDieClicked, alertGroup: InventoryItemEntry.AlertGroupID.CharacterSlot);
}
