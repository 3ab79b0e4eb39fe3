namespace MORV.Client;

/// <summary>Marks tiles, as those are marked over which the token will walk.</summary>
public sealed class HighlightTilesAction : OverlayAction
{
    private readonly List<int> m_tileIndices = [];
    [NonSerialized] private readonly List<TileInstance> m_tilesToHighlight = [];

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        m_tilesToHighlight.Clear();
        BoardPhase?.BoardGame?.CurrentBoardInstance.FindTilesByIndices(m_tileIndices, m_tilesToHighlight);
        failReason = "";
        return true;
    }

    public override bool StartAction(EventParticipant participant)
    {
        Highlight(true);
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        Highlight(false);
        m_tilesToHighlight.Clear();
    }

    private void Highlight(bool on) =>
        m_tilesToHighlight.ForEach(tile => BoardPhase?.BoardGame?.Visual?.Of(tile)?.SetHighlighted(on, finalStep: false));
}

/// <summary>Prepares rewards that <see cref="StartCurrencyTravelAction"/> lets fly. The player gets nothing by it.</summary>
public sealed class QueueCurrencyTravelAction : StatefulAction
{
    public const string TRAVEL_REASON = "TRAVEL_ACTION";

    private readonly CurrencyAmount m_currencyAmount = new();

    /// <summary>What waits already counts as part of the amount.</summary>
    private readonly bool m_amountIsMax = true;

    public override bool StartAction(EventParticipant participant)
    {
        var amount = m_currencyAmount.Amount - (m_amountIsMax ? SKUTravel.GetQueuedAmount(m_currencyAmount.ID, TRAVEL_REASON) : 0);
        if (amount > 0)
            SKUTravel.Queue(m_currencyAmount.ID, TRAVEL_REASON, amount);
        return true;
    }
}

public sealed class StartCurrencyTravelAction : StatefulAction
{
    /// <summary>The name of the element from which they fly; "": from nowhere in particular.</summary>
    private readonly string m_originName = "";

    [NonSerialized] private SceneObject? m_origin;
    [NonSerialized] private bool m_hasLoggedWait;

    public string OriginName => m_originName;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        m_origin = NamedObject.GetNamedObject(m_originName);
        failReason = "";
        if (m_originName == "" || m_origin is not null)
            return true;

        // Asked every frame: told once.
        if (!m_hasLoggedWait)
            LogError(participant, $"{m_originName} not found");
        m_hasLoggedWait = true;
        failReason = AddTypeName($"{m_originName} not found");
        return false;
    }

    public override bool StartAction(EventParticipant participant)
    {
        SKUTravel.StartTravel(QueueCurrencyTravelAction.TRAVEL_REASON, m_origin);
        return true;
    }

    public override void CleanUp(EventParticipant participant) => (m_origin, m_hasLoggedWait) = (null, false);
}
