namespace MORV.Client;

/// <summary>A die, represented by its special face, or a skill's slot for one, with what the hero still needs to open it.</summary>
public sealed class DiceEntry : InventoryItemEntry
{
    [FromLayout] private readonly List<TooltipArea> m_tooltipAreas = [];
    [FromLayout] private readonly List<DescriptorVisual> m_diceTypeVisuals = [], m_faceCountVisuals = [];

    // For a slot that isn't open: the stars that it needs, and its price once the hero has them.
    [FromLayout] private readonly SceneObject? m_starLockedTextAnchor, m_lockedGameObject;
    [FromLayout] private readonly Label? m_starLockedText;
    [FromLayout] private readonly CurrencyBalanceVisual? m_unlockCost;

    /// <summary>Covers a slot that needs a higher hero level, whether there is a die in it or not.</summary>
    [FromLayout] private readonly SceneObject? m_levelLockedAnchor;

    [FromLayout] private readonly Label? m_unlockLevelText;

    /// <summary>The price of the slot when it was last shown.</summary>
    public CurrencyAmount? UnlockCost { get; private set; }

    private DiceSlotInfo? SlotInfo => InitData?.SlotInfo as DiceSlotInfo;

    private bool NeedsLevel => SlotInfo?.IsUnlockableByLevelUp(InitData?.NotificationCombatant) == true;

    public override void Refresh()
    {
        base.Refresh();
        RefreshSlot();
        if (SlotInfo is { } slot)
            m_tooltipAreas.ForEach(tooltip => tooltip.Madlibs.AddArg("UNLOCKSTARS", slot.RequiredRankDisplay));
        RefreshDescriptors();
    }

    /// <summary>Shows the price of the slot, with the hero's own currencies in place of the placeholders.</summary>
    public void RefreshPurchaseCost()
    {
        if (m_unlockCost is null || InitData is not { NotificationCombatant: { } hero } data
            || hero.GetTemplate(Session.Loader) is not { } template)
        {
            return;
        }

        var step = ProgressionHelpers.GetHeroRankProgressionCost(
            hero.Progress, data.ParentIndex, data.SlotIndex, template.m_progressionMappingTID, Session);
        if (template.CostsOf(step).FirstOrDefault() is not { } cost)
            return;
        UnlockCost = cost;
        m_unlockCost.Initialize(cost);
    }

    /// <summary>Shows the size and kind of the die. For an empty slot, shows those that its skill requires.</summary>
    public void RefreshDescriptors()
    {
        var descriptors = InitData?.SaveData is not null
            ? Template?.Descriptors
            : Session.Loader.LoadAsset<SkillTemplate>(InitData?.SkillTID ?? tid.NULL)?.DescriptorTIDs;
        var settings = Session.GameSettings;
        int size = settings.GetFaceCountDescriptor(descriptors), face = settings.GetDiceFaceDescriptor(descriptors);
        m_faceCountVisuals.ForEach(visual => visual.Initialize(size));
        // A plain die has no special face, so its type is shown instead.
        m_diceTypeVisuals.ForEach(visual => visual.Initialize(face != tid.NULL ? face : settings.GetCombatDieTypeDescriptor(descriptors)));
    }

    public bool IsPurchased() => SlotInfo is not null && InitData is { NotificationCombatant: { } hero } data
        && DiceSlotInfo.IsPurchased(hero, data.ParentIndex, data.SlotIndex);

    protected override void SetUpNotification(CombatantSaveData? hero) => ShowAlerts(
        SkillSaveData.GetSlotAlertID(InitData?.SkillTID ?? tid.NULL, InitData?.SlotIndex ?? 0));

    private void RefreshSlot()
    {
        m_starLockedText.SetNumber(SlotInfo?.RequiredRankDisplay ?? 0);
        m_levelLockedAnchor?.IsActive = NeedsLevel;
        m_unlockLevelText.SetText("BAG_AT_LEVEL", MadlibBlock.With("AMT", SlotInfo?.UnlockLevelDisplay ?? 0));
        if (InitData is not { NotificationCombatant: { } hero } || SlotInfo is not { } slot)
        {
            ShowSlotState(needsStars: false, isLocked: true, hasPrice: false);
        }
        else if (slot.IsLocked(hero))
        {
            ShowSlotState(needsStars: true, isLocked: true, hasPrice: false);
        }
        else if (!IsPurchased())
        {
            SetGrayedOut(true, alsoLockedAnchors: true);
            ShowSlotState(needsStars: true, isLocked: false, hasPrice: true);
            RefreshPurchaseCost();
        }
        else
        {
            // The entry may have shown a locked slot before.
            ShowSlotState(needsStars: false, isLocked: false, hasPrice: false);
        }
    }

    private void ShowSlotState(bool needsStars, bool isLocked, bool hasPrice)
    {
        m_starLockedTextAnchor?.IsActive = needsStars;
        m_lockedGameObject?.IsActive = isLocked;
        m_unlockCost?.Owner.IsActive = hasPrice;
        m_tooltipAreas.ForEach(tooltip =>
            tooltip.Text = hasPrice ? "SHEET_LOCKED_SLOT" : NeedsLevel ? "BAG_NEEDS_LEVEL" : "BAG_NEEDS_STARS");
    }
}
