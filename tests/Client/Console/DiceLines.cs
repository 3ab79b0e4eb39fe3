namespace MORV.Tests;

internal sealed class DiceLines : ConsoleLines
{
    private static DiceVisualizationManager Dice => DiceVisualizationManager.Instance;

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("ForceNextClientDiceRoll 3 -1 5"),
        new("ForceNextClientDiceRoll", () => Dice.GetForcedRolls() is { Count: 1 } forced && forced[0] == (3, 0)), // without numbers, the rolls that are already forced stay
        new("ForceClientSingleDieDieRoll 2 4"),
        new("ClearClientForcedDieRolls", () => Dice.GetForcedRolls() is null),
        new("ForceNextServiceDiceRoll", Says: "No faces to set!"),
        new("ForceNextServiceDiceRoll 4"),
        new("MakeForcedDieRollACasinoTie", () => Dice.GetNextServiceForcedDiceRolls() is [var gambler, var player] && gambler == player),
        new("MakeForcedDieRollACasinoTie", () => Dice.GetNextServiceForcedDiceRolls() is null),
    ];
}
