namespace MORV.Client;

/// <summary>How full the drawer is. What is still flying to it doesn't count yet.</summary>
public sealed class StashMeter : Component
{
    private readonly Meter m_meter = null!;

    public static float Fill(GameSession session) => Math.Clamp(
        (session.BoardSaveData.StashXP - SKUTravel.GetTotalAmount(AccountingHelpers.STASH_XP_CURRENCY))
        / (float)session.BoardSettings.m_maxStashXP, 0, 1);

    protected override void OnActivated()
    {
        m_meter.SetFill(Fill(GameManager.Session));
        SKUTravel.RegisterTravelTarget(AccountingHelpers.STASH_XP_CURRENCY, Owner);
        Listen(SKUTravel.Instance, nameof(SKUTravel.Instance.OnRefreshQueue), OnQueueChanged);
        Listen(Session.BoardSaveData, nameof(Session.BoardSaveData.OnStashXPChanged), Refresh);
    }

    protected override void OnDeactivated() => SKUTravel.UnregisterTravelTarget(AccountingHelpers.STASH_XP_CURRENCY, Owner);

    private void OnQueueChanged(string sku)
    {
        if (sku == AccountingHelpers.STASH_XP_CURRENCY)
            Refresh();
    }

    private void Refresh() => m_meter.AnimateTo(Fill(GameManager.Session));
}
