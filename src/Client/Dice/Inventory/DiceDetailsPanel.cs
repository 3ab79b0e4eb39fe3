namespace MORV.Client;

/// <summary>
/// The details of a die: its kind, what its basic faces are worth, and all its faces, grouped by the size at which the die gets them.
/// </summary>
public sealed partial class DiceDetailsPanel : InventoryItemDetailsPanel
{
    /// <summary>Whether faces are shown that the die will only get later.</summary>
    [FromLayout] private readonly bool m_showAllDieFaces;

    /// <summary>Shown instead of what the faces are worth if nobody owns the die.</summary>
    [FromLayout] private readonly LocalizationText m_hiddenStatDisplay = "BAG_UNKNOWN";

    [FromLayout] private readonly DescriptorVisual? m_diceTypeVisual, m_specialFaceDisplay;

    /// <summary>One for each basic face, weakest first.</summary>
    [FromLayout] private readonly List<DieFaceTierEntry> m_dieFaceTiers = [];

    /// <summary>What the basic faces were worth when they were last shown.</summary>
    private readonly List<int> m_tierValues = [];

    protected override string InvItemUIMarker => "DiceDetails";

    public override void Refresh()
    {
        base.Refresh();
        RefreshSpecialFaceVisual();
        RefreshDiceType();
        RecreateFaces();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        DestroyFaces();
    }

    public override string? GetEquippedItem(int slotIndex) => Combatant?.SaveData?.GetSkillSaveData(SkillTID)?.GetEquippedItem(slotIndex);

    public override bool CanEquip() => Combatant is null || InventoryHelpers.CanEquipItemToSkillOnCombatant(
        Combatant.SaveData, Item, SkillTID, SlotInfo as DiceSlotInfo, Session.Loader);

    public void RefreshSpecialFaceVisual()
    {
        if (SlotEntry is { SaveData: not null, ItemTemplate: var template })
            m_specialFaceDisplay?.Initialize(Session.GameSettings.GetDiceFaceDescriptor(template?.Descriptors));
    }

    public void RefreshDiceType()
    {
        if (SlotEntry?.Instance is not { Template.m_subType: CombatDieTypeComponent } die || GetTypeDescriptor() is not { } type)
            return;
        m_diceTypeVisual?.Initialize(type);
        m_tierValues.Clear();
        foreach (var (tier, face) in TiersOf(type))
        {
            var value = DisplayNumbers.OfFace(die, face);
            tier.Icon.ApplySprite(face.UISpriteTID);
            tier.FaceName.SetText(face.DisplayName);
            if (die.SaveData.Instanced)
                tier.StrengthText.SetNumber(value);
            else
                tier.StrengthText.SetText(m_hiddenStatDisplay);
            m_tierValues.Add(value);
        }
    }

    /// <summary>The type of the die, or, if the slot is empty, the type that its skill requires.</summary>
    public CombatDieTypeDescriptor? GetTypeDescriptor()
    {
        var descriptors = SlotEntry?.SaveData is not null
            ? SlotEntry.ItemTemplate?.Descriptors
            : Session.Loader.LoadAsset<SkillTemplate>(SlotEntry?.SkillTID ?? tid.NULL)?.DescriptorTIDs;
        return Session.Loader.LoadAsset<CombatDieTypeDescriptor>(Session.GameSettings.GetCombatDieTypeDescriptor(descriptors));
    }

    public override void OnEquipButtonClicked()
    {
        if (EquipBtnEnabled)
            base.OnEquipButtonClicked();
        else if (ParentPanel?.SelectedCharacterSheetPanelItem is null)
            MessageBox.OK(Session.LocSettings.CantEquipDueToNoDieSlotSelected, icon: "die");
        else
            MessageBox.OK(Session.LocSettings.CantEquipDueToDieTypeMismatch, icon: "die");
    }

    public override void OnUpgradeBtnClicked() => DiceUpgradeUI.OpenUI(SlotEntry);

    public override void OnViewBtnClicked() => DiceUpgradeUI.OpenUI(SlotEntry);

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    protected override void OnActivated()
    {
        base.OnActivated();
        EnableUpgradeSection(false);
    }

    /// <summary>The rows of the basic faces, each with its face.</summary>
    private IEnumerable<(DieFaceTierEntry Tier, DieFaceDescriptor Face)> TiersOf(CombatDieTypeDescriptor type)
    {
        foreach (var (tier, entry) in m_dieFaceTiers.Zip(type.Tiers))
        {
            if (Session.Loader.LoadAsset<DieFaceDescriptor>(entry.m_faceTypeTID) is { } face)
                yield return (tier, face);
        }
    }
}
