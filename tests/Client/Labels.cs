global using static MORV.Tests.Labels;

namespace MORV.Tests;

/// <summary>Reads the screen for a test.</summary>
internal static class Labels
{
    public static string TextOf(string path) => UiDriver.Find<Label>(path).Text;
}
