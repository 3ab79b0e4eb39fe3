namespace MORV.Tests;

internal sealed class PersistSizeLines : ConsoleLines
{
    /// <summary>The client gets the new containers only with its next full load.</summary>
    public override IReadOnlyList<string> MayDiverge =>
    [
        .. from size in new[] { 2, 4, 6, 8, 10, 16 } from change in new[] { "Create", "Delete" } select $"Test{change}{size}MBPersistObject",
    ];

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("TestCreate6MBPersistObject");
        var hasCome = game.Service.Look(Platform.Login.LoginIDs.CID, session => session.GetSaveDataByType<TestCases6MBPersistObject>() is not null);
        yield return new("TestDelete6MBPersistObject", () => hasCome);
        yield return new("Home");
    }
}
