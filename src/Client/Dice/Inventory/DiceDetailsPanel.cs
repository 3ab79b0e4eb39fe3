namespace MORV.Client;

/// <summary>A die in full: its faces, in the groups in which it grows them, and what each kind of face is worth.</summary>
public sealed partial class DiceDetailsPanel : InventoryItemDetailsPanel
{
    [TemplateIDField] private readonly int m_faceEntryTID;
    private readonly ItemTable? m_table;
    private readonly Label? m_openCount;

    /// <summary>What the next levels bring besides higher numbers.</summary>
    private readonly Label? m_substatsText;

    /// <summary>One for each size of the die, and a caption for all but the first.</summary>
    private readonly List<EntryListElement> m_faceGroups = [];
    private readonly List<Label> m_groupCaptions = [];
    private readonly List<DieFaceTierEntry> m_dieFaceTiers = [];

    /// <summary>What the tiers were worth when they were shown last.</summary>
    private readonly List<int> m_tierValues = [];

    protected override string InvItemUIMarker => "DiceDetails";

    public override void Refresh()
    {
        base.Refresh();
        if (Item is not { } die)
            return;

        m_table?.Show(null, die);
        ShowFaces(die, preview: null);
    }

    public override string? GetEquippedItem(int slotIndex) => Combatant?.SaveData?.GetSkillSaveData(SkillTID)?.GetEquippedItem(slotIndex);

    public override bool CanEquip() => Combatant is null || InventoryHelpers.CanEquipItemToSkillOnCombatant(
        Combatant.SaveData, Item, SkillTID, SlotInfo as DiceSlotInfo, Session.Loader);

    public override void AnimateUpgrade(Action? onComplete) => StartRoutine(LerpUpgradeValuesCoroutine(onComplete));

    public override void ShowUpgrades(int upgradeByXLevels, bool overrideInit, bool showPreview)
    {
        if (Item is not { } die)
            return;

        base.ShowUpgrades(upgradeByXLevels, overrideInit, showPreview);
        var preview = die.IsMaxLevel ? null : die.RaisedBy(upgradeByXLevels);
        ShowFaces(die, preview);
        ItemEntry?.UpdateForProgress((preview ?? die).Progress, isPreview: preview is not null);
        SetUpgradePower((preview ?? die).Power);

        int faces = DiceDetails.NumFacesOf(preview ?? die);
        m_substatsText?.Owner.IsActive = faces != DiceDetails.NumFacesOf(die);
        m_substatsText.SetText("BAG_GROWS_SIDES", MadlibBlock.With("AMT", faces));
    }

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    protected override void OnEquipButtonClicked()
    {
        if (EquipBtnEnabled)
            base.OnEquipButtonClicked();
        else
            MessageBox.OK(
                ParentPanel?.SelectedCharacterSheetPanelItem is null
                    ? Session.LocSettings.m_cantEquipDueToNoDieSlotSelected
                    : Session.LocSettings.m_cantEquipDueToDieTypeMismatch,
                icon: "bag");
    }

    protected override void OnUpgradeBtnClicked() => DiceUpgradeUI.OpenUI(SlotEntry);

    protected override void OnViewBtnClicked() => DiceUpgradeUI.OpenUI(SlotEntry);

    private void ShowFaces(ItemSaveData die, ItemSaveData? preview)
    {
        var sizes = die.Template.GetDieLevelMilestoneTable(Session)?.m_milestones ?? [];
        int open = DiceDetails.NumFacesOf(die), then = DiceDetails.NumFacesOf(preview ?? die);
        m_openCount.SetText("BAG_SIDES_OPEN",
            MadlibBlock.With("CUR", open).AddArg("MAX", sizes.LastOrDefault()?.m_numFaces ?? open));
        m_faceGroups.ForEach(group => group.ClearEntries());

        int first = 0;
        foreach (var (index, (size, group)) in sizes.Zip(m_faceGroups).Index())
        {
            bool isOpen = size.m_numFaces <= open, isNext = !isOpen && size.m_numFaces <= then;
            foreach (var face in FacesOf(die, index, first, size.m_numFaces - first))
                group.AddEntry<DiceFaceEntry>(m_faceEntryTID)!.Initialize(face, isOpen, isNext, size.m_level);

            var caption = m_groupCaptions.ElementAtOrDefault(index - 1);
            caption.SetText(isOpen ? "BAG_SIDES" : "BAG_SIDES_AT_LEVEL",
                MadlibBlock.With("AMT", size.m_numFaces).AddArg("LEVEL", size.m_level + 1));
            caption?.Color = Theme.Color(isNext ? "lamp" : "creamSoft");
            first = size.m_numFaces;
        }

        var types = DiceDetails.FaceTypesOf(die.Template);
        m_tierValues.Clear();
        m_tierValues.AddRange(types.Where(type => type.IsCounted).Select(type => DiceDetails.ValueOf(die, type)));
        foreach (var (index, tier) in m_dieFaceTiers.Index())
            tier.Show(types.ElementAtOrDefault(index), die, preview);
    }

    /// <summary>Of a group that isn't drawn yet, only the special faces that it is sure to have are known; the others are null.</summary>
    private static IEnumerable<DieFaceDescriptor?> FacesOf(ItemSaveData die, int group, int first, int count)
    {
        var kind = (CombatDieTypeComponent)die.Template.m_subType!;
        var types = DiceDetails.FaceTypesOf(die.Template);
        var known = die.CombatDieData!.Faces.Skip(first).Take(count).ToList() is [_, ..] drawn
            ? drawn
            : Enumerable.Repeat(kind.m_specialFaceTID, kind.GetSpecialFaceMinCounts(Session).ElementAtOrDefault(group));
        var faces = known.Select(Session.Loader.LoadAsset<DieFaceDescriptor>)
            .OrderByDescending(face => types.IndexOf(face!)).ToList();
        return Enumerable.Range(0, count).Select(index => faces.ElementAtOrDefault(index));
    }
}
