namespace MORV.Client;

/// <summary>Shows how full the stash is. XP that is still flying there isn't counted yet.</summary>
public sealed class StashMeter : Component
{
    private const string SKU = AccountingHelpers.STASH_XP_CURRENCY;

    [FromLayout] private readonly Meter m_meter = null!;

    private bool m_showsFull;

    public static int ShownXP =>
        Math.Clamp(Session.BoardSaveData.StashXP + (IsAboutToOpen ? MaxXP : 0) - SKUTravel.GetTotalAmount(SKU), 0, MaxXP);

    public static int MaxXP => Session.BoardSettings.MaxStashXP;

    /// <summary>Whether to show a full stash, whatever its current value. Used while it's open, because it was full at that time.</summary>
    public bool ShowsFull
    {
        set
        {
            m_showsFull = value;
            m_meter.SetMeter(Count, MaxXP);
        }
    }

    private int Count => m_showsFull ? MaxXP : ShownXP;

    /// <summary>Whether the stash will open at the end of the turn. It was full, but has already started again from the beginning.</summary>
    private static bool IsAboutToOpen => Session.BoardGame?.SaveData.CurrentTurn is { StashRewardTableValid: true };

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
