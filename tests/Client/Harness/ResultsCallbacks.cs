using Platform.UnitTestFramework.Tools;

namespace Platform.UnitTestFramework;

/// <summary>Cleans up when a test no longer needs its game.</summary>
internal static class ResultsCallbacks
{
    public static void RunFinished() => UnitTestHelpers.FinalCleanUp();
}
