namespace MORV.Shared;

/// <summary>Reports how a battle ended. The answer brings the rewards and the seed of the next battle.</summary>
public sealed class ProcessEncounterResultsRequestMessage
{
    public int EncounterTID { get; set; }
    public EncounterResultType Result { get; set; }
    public EncounterOwner? Owner { get; set; }

    /// <summary>Null if there was no battle, because it was won automatically or given up.</summary>
    public CombatSummary? Summary { get; set; }
}

/// <summary>
/// The status <c>CombatValidationFailed</c> isn't a refusal here. It means that the result comes from the service's replay, not from the
/// report.
/// </summary>
public class ProcessEncounterResultsResponseMessage : InventoryModifyingResponseMessage
{
    /// <summary>The final result. It takes precedence over the one that was reported.</summary>
    public EncounterResultType Result { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (call.Request is ProcessEncounterResultsRequestMessage report)
            report.Owner?.ProcessSuccessfulResponse(session, this, Result, report.EncounterTID);
    }
}
