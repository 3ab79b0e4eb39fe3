namespace MORV.Client;

/// <summary>An amulet in full: whom its bonuses are for, and its enchantment.</summary>
public sealed class AmuletDetailsPanel : WearableDetailsPanel
{
    private readonly ItemTable? m_table;
    private readonly DescriptorVisual? m_factionVisual;

    /// <summary>What the next levels bring besides higher numbers.</summary>
    private readonly Label? m_substatsText;

    protected override string InvItemUIMarker => "AmuletDetails";

    protected override LocalizationText RefusalText => Session.LocSettings.m_cantEquipDueToFactionMismatch;

    public override void Refresh()
    {
        base.Refresh();
        if (Item is not null)
            m_table?.Show(null, Item, Combatant?.SaveData);
        m_factionVisual?.Initialize(Session.GameSettings.GetFactionDescriptor(SlotEntry?.ItemTemplate?.Descriptors));
        m_substatsText?.Owner.IsActive = false;
    }

    public override void AnimateUpgrade(Action? onComplete) => StartRoutine(AnimateLevels(onComplete));

    public override void ShowUpgrades(int upgradeByXLevels, bool overrideInit, bool showPreview)
    {
        if (Item is not { } item)
            return;

        base.ShowUpgrades(upgradeByXLevels, overrideInit, showPreview);
        var preview = item.IsMaxLevel ? item : item.RaisedBy(upgradeByXLevels);
        ItemEntry?.UpdateForProgress(preview.Progress, isPreview: !item.IsMaxLevel);
        SetUpgradePower(preview.Power);
        m_table?.Show(item, preview == item ? null : preview);

        var ribbons = AmuletDetails.SlotRarityOf(preview);
        m_substatsText?.Owner.IsActive = ribbons != AmuletDetails.SlotRarityOf(item);
        m_substatsText.SetText("BAG_TAKES_RIBBONS", MadlibBlock.With("NAME", ribbons.DisplayName!));
    }

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is AmuletGearTypeComponent;

    private IEnumerator AnimateLevels(Action? onComplete)
    {
        TriggerUpgradeAnimation();
        var gains = FloatGains();
        yield return LerpUpgradeValues(gains.Level, gains.Power);
        onComplete?.Invoke();
    }
}
