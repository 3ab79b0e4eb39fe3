namespace MORV.Shared;

/// <summary>Rolls once for a reward from the open stash.</summary>
public sealed class QueueStashRewardRollOutcomeRequestMessage : OutcomeTableRollRequestMessage
{
    /// <summary>Whether the player is willing to pay for this roll.</summary>
    public bool Purchase { get; set; }
}
