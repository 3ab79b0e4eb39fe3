using Platform.UnitTestFramework.Tools;

namespace Platform.UnitTestFramework;

/// <summary>Hears when a run of the game has served its test.</summary>
internal static class ResultsCallbacks
{
    public static void RunFinished() => UnitTestHelpers.FinalCleanUp();
}
