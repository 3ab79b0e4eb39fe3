namespace MORV.Tests;

internal sealed class DisplayLines : ConsoleLines
{
    private static bool IsUISeen => Scene.AllTagged("Camera_UI").Exists(camera => camera.Parent?.Get<CSRCommands>() is null);

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("SetTimeScale 2", () => Clock.Scale == 2),
        new("SetTimeScale 0", () => Clock.Scale == 2),
        new("ShowUI", Says: "[ERRO]"),
        new("HideUI", () => !IsUISeen),
        new("HideUI", Says: "[ERRO]"),
        new("ShowUI", () => IsUISeen),
        new("Lobby", () => GameManager.Instance.PreviousGamePhase is LobbyPhase),
        new("Home", () => GameManager.Instance.CurrentGamePhase is HomePhase),
    ];
}
