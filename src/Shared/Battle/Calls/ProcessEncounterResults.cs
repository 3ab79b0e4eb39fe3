namespace MORV.Shared;

/// <summary>Reports how a battle ended. The answer brings the rewards and the seed of the next battle.</summary>
public sealed class ProcessEncounterResultsRequestMessage
{
    public int EncounterTID { get; set; }
    public EncounterResultType Result { get; set; }
    public EncounterOwner? Owner { get; set; }

    /// <summary>Null for a battle that wasn't fought: won automatically, or given up.</summary>
    public CombatSummary? Summary { get; set; }
}

/// <summary>
/// The status <c>CombatValidationFailed</c> is no refusal here: the battle was settled, but as the service's replay went.
/// </summary>
public class ProcessEncounterResultsResponseMessage : InventoryModifyingResponseMessage
{
    /// <summary>What was settled. It holds over what was reported.</summary>
    public EncounterResultType Result { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (call.Request is ProcessEncounterResultsRequestMessage report)
            report.Owner?.ProcessSuccessfulResponse(session, this, Result, report.EncounterTID);
    }
}
