namespace MORV.Tests;

internal sealed class DisplayLines : ConsoleLines
{
    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("SetTimeScale 2", () => Clock.Scale == 2),
        new("SetTimeScale 0", () => Clock.Scale == 2),
        new("ShowUI", Says: "[ERRO]"),
        new("Lobby", () => GameManager.Instance.PreviousGamePhase is LobbyPhase),
        new("Home", () => GameManager.Instance.CurrentGamePhase is HomePhase),
    ];
}
