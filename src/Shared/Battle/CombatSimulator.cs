namespace MORV.Shared;

/// <summary>Fights a battle without a screen, at once: by the computer's rules, or again from its records.</summary>
public static class CombatSimulator
{
    public const int MAX_UPDATES = 100_000;

    /// <summary>The seed is the session's.</summary>
    /// <param name="actionRecords">Null: both sides choose by the rules.</param>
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

/// <summary>How a simulated battle came out.</summary>
public sealed record CombatSimulationResults
{
    /// <summary><c>None</c>: it ran to its end.</summary>
    public enum SimStatus { None, NoPlayerTeam, ExceededUpdateCount }

    public SimStatus Status { get; init; }
    public CombatEndState EndState { get; init; }
    public EncounterResultType Result { get; init; }
    public float PlayerDamage { get; init; }
    public int NumActionRecords { get; init; }
    public CombatSummary? Summary { get; init; }
}
