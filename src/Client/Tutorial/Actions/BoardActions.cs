namespace MORV.Client;

/// <summary>Marks tiles in the same way as those on the token's path.</summary>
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

/// <summary>
/// Prepares rewards that <see cref="StartCurrencyTravelAction"/> then lets fly. This is only an animation, the player gets nothing.
/// </summary>
public sealed class QueueCurrencyTravelAction : StatefulAction
{
    public const string TRAVEL_REASON = "TRAVEL_ACTION";

    private readonly CurrencyAmount m_currencyAmount = new();

    /// <summary>Whether rewards that are already waiting count as a part of the amount.</summary>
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
    /// <summary>The name of the element from which the rewards fly, or empty for none in particular.</summary>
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

        // Called every frame, so this is only logged once.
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

    public override void CleanUp(EventParticipant participant)
    {
        m_origin = null;
        m_hasLoggedWait = false;
    }
}

/// <summary>Holds back the board's next quest, or releases it. This lasts until another such action, or until all tutorials are stopped.</summary>
public sealed class HoldReleaseGoalAcceptAction : StatefulAction
{
    private readonly bool m_hold;

    public override bool StartAction(EventParticipant participant)
    {
        HoldUpGoalAcceptStep.HoldUp = m_hold;
        return true;
    }
}

public sealed class OpenStashUIAction : StatefulAction
{
    private readonly StashMode m_mode;

    public override bool StartAction(EventParticipant participant)
    {
        StashUI.OpenUI(m_mode);
        return true;
    }
}

/// <summary>Waits until the player has used a certain card, and blocks all others.</summary>
public sealed class ForceInventoryCardUseAction : StatefulAction
{
    [TemplateIDField(typeof(InventoryCardTemplate), Required = true)] private readonly int m_template;
    private readonly bool m_allowDrag;
    [NonSerialized] private bool m_isRunning, m_success;

    public override bool StartAction(EventParticipant participant)
    {
        m_isRunning = true;
        m_success = false;
        CardInventoryUI.ForceUseCardTID = m_template;
        UseInventoryCardStep.CardUsed += ForceCardUsed;
        if (!m_allowDrag)
            InventoryCardEntry.DisableDrag = true;
        return true;
    }

    public override ActionResult CheckResult(EventParticipant participant) => m_success ? ActionResult.Succeeded : ActionResult.InProgress;

    /// <summary>The ban on dragging is reference-counted, so only an action that has set it may clear it.</summary>
    public override void CleanUp(EventParticipant participant)
    {
        if (!m_isRunning)
            return;
        m_isRunning = false;
        m_success = false;
        CardInventoryUI.ForceUseCardTID = tid.NULL;
        UseInventoryCardStep.CardUsed -= ForceCardUsed;
        if (!m_allowDrag)
            InventoryCardEntry.DisableDrag = false;
    }

    public void ForceCardUsed() => m_success = true;
}
