namespace MORV.Shared;

/// <summary>Runs a whole battle at once without showing it: either with choices by the AI, or as a replay of its records.</summary>
public static class CombatSimulator
{
    public const int MAX_UPDATES = 100_000;

    /// <summary>Runs a simulation with the session's seed.</summary>
    /// <param name="actionRecords">Null to let the AI choose for both sides.</param>
    public static CombatSimulationResults StartSimulation(
        CombatPhaseInitInfo initInfo, string? actionRecords, GameSession session, int maxUpdates = MAX_UPDATES)
    {
        if (initInfo.PlayerTeam?.IsValid() != true)
            return new CombatSimulationResults { Status = CombatSimulationResults.SimStatus.NoPlayerTeam };

        initInfo.ActionRecords = actionRecords is null ? null : CombatActionRecord.Expand(actionRecords);
        var battle = new CombatInstance(session, initInfo);
        var updates = 0;
        do
        {
            battle.Update();
        }
        while (!battle.HasCompleted && ++updates < maxUpdates);

        return battle.SimulationResults
            ?? battle.PackageSimulationResults() with { Status = CombatSimulationResults.SimStatus.ExceededUpdateCount };
    }
}

/// <summary>The result of a simulated battle.</summary>
public sealed record CombatSimulationResults
{
    /// <summary><c>None</c> if the simulation ran to its end.</summary>
    public enum SimStatus { None, NoPlayerTeam, ExceededUpdateCount }

    public SimStatus Status { get; init; }
    public CombatEndState EndState { get; init; }
    public EncounterResultType Result { get; init; }
    public float PlayerDamage { get; init; }
    public int NumActionRecords { get; init; }
    public CombatSummary? Summary { get; init; }
}
