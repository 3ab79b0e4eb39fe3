namespace MORV.Shared;

/// <summary>Rolls once over the open stash.</summary>
public sealed class QueueStashRewardRollOutcomeRequestMessage : OutcomeTableRollRequestMessage
{
    /// <summary>The player means to pay for this roll.</summary>
    public bool Purchase { get; set; }
}
