namespace MORV.Client;

/// <summary>How full the drawer is. What is still flying to it doesn't count yet.</summary>
public sealed class StashMeter : Component
{
    private const string SKU = AccountingHelpers.STASH_XP_CURRENCY;

    private readonly Meter m_meter = null!;
    private bool m_showsFull;

    public static int ShownXP => Math.Clamp(Session.BoardSaveData.StashXP - SKUTravel.GetTotalAmount(SKU), 0, MaxXP);

    public static int MaxXP => Session.BoardSettings.m_maxStashXP;

    /// <summary>Whatever the drawer holds by now, it was full when it opened.</summary>
    public bool ShowsFull
    {
        set
        {
            m_showsFull = value;
            m_meter.SetMeter(Count, MaxXP);
        }
    }

    private int Count => m_showsFull || IsAboutToOpen ? MaxXP : ShownXP;

    /// <summary>A full drawer opens at the end of the turn. By then it has begun to fill anew.</summary>
    private static bool IsAboutToOpen => Session.BoardGame?.SaveData.m_currentTurn is { StashRewardTableValid: true };

    protected override void OnActivated()
    {
        m_meter.SetMeter(Count, MaxXP);
        SKUTravel.RegisterTravelTarget(SKU, Owner);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnRefreshQueue);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnRefreshCurrency);
        Listen(Session.BoardSaveData, nameof(Session.BoardSaveData.OnStashXPChanged), Refresh);
        if (Session.BoardGame is { } game)
            Listen(game, nameof(game.OnEndTurn), (Action<BoardGameInstance>)(_ => Refresh()));
    }

    protected override void OnDeactivated() => SKUTravel.UnregisterTravelTarget(SKU, Owner);

    private void OnRefreshQueue(string sku, string? reason) => Refresh();

    private void OnRefreshCurrency(string sku, SceneObject? target)
    {
        Refresh();
        if (target == Owner)
            AudioManager.PlaySound("coin", 0.6f);
    }

    private void Refresh() => m_meter.Increment(Count - m_meter.MeterCount);
}
