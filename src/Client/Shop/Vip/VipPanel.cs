namespace MORV.Client;

/// <summary>A small display of the VIP level. It opens the VIP screen, and gained VIP XP flies to it.</summary>
public sealed class VipPanel : Component
{
    [FromLayout] private readonly Label m_levelText = null!;

    private VipProgressionCostTemplate? m_vipProgression;

    [FromLayout]
    public void OnOpenVipUIButtonClicked() => VipUI.OpenUI(-1);

    protected override void OnActivated()
    {
        SKUTravel.RegisterTravelTarget(AccountingHelpers.VIP_XP_SKU, Owner);
        Listen(typeof(VipBadge), nameof(VipBadge.OnVipLevelChanged), OnVipLevelChanged);
        m_vipProgression = Session.GameSettings.GetVipProgression(Session.Loader);
        OnVipLevelChanged(m_vipProgression?.GetProgressionIndexForXPValue(Session.UserSaveData.DisplayedVipProgression.XP) ?? 0);
    }

    protected override void OnDeactivated() => SKUTravel.UnregisterTravelTarget(AccountingHelpers.VIP_XP_SKU, Owner);

    public void OnVipLevelChanged(int level) => m_levelText.SetMadlibArgs("AMT", level);
}
