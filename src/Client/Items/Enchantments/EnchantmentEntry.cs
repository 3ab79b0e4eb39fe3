namespace MORV.Client;

/// <summary>The tile of an enchantment, with the number of copies.</summary>
public sealed class EnchantmentEntry : InventoryItemEntry
{
    [FromLayout] private readonly Label? m_balanceText;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is not MORVDisplayInfo info)
            return;
        m_balanceText?.Owner.IsActive = info.BalanceDisplay != BalanceDisplayType.Off;
        m_balanceText.SetText(Session.LocSettings.CurrencyAmtWithX, MadlibBlock.With("AMT", info.MinAmount));
    }

    protected override void SetUpNotification(CombatantSaveData? hero) => ShowAlerts(InitData?.SlotIndex);
}
