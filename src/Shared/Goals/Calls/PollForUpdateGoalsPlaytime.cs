namespace MORV.Shared;

/// <summary>Reports how long the player has played since the previous report.</summary>
[Tagged]
public sealed class PlaytimeAdjustmentRequestMessage
{
    /// <summary>In seconds.</summary>
    public int PlaytimeAdjustment { get; set; }

    /// <inheritdoc cref="CheckForGoalsUpdateRequestMessage.SecondsSinceDayStart"/>
    public double SecondsSinceDayStart { get; set; }
}
