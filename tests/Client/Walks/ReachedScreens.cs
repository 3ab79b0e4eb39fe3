using System.Text.RegularExpressions;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>
/// Notes which screens the tests reach as a player does: from title, hub or board, by clicks alone. When all have run,
/// <c>./test</c> names the screens that none has reached: no player would ever see them.
/// </summary>
internal static partial class ReachedScreens
{
    /// <summary>No way leads there, and none can.</summary>
    private static readonly Dictionary<string, string> sm_beyond = new()
    {
        ["screens/Economy/BuyMultipleUI"] = "nothing is sold in an amount to be chosen",
        ["screens/Reminders/PNPermissionUI"] = "a telephone asks this before it shows notices; a desktop doesn't",
        ["screens/Heroes/CharacterLibraryNoChangesUI"] = "no place shows all heroes and forbids to change them",
    };

    private static readonly string sm_folder = Path.Combine(Repository.Artifacts, "reached");
    private static readonly HashSet<int> sm_reached = [];

    /// <summary>The test has opened a screen by itself, so what follows from there says nothing.</summary>
    private static bool sm_isAstray;

    /// <summary>Each app forgets who listened to the one before.</summary>
    public static void Watch()
    {
        sm_isAstray = false;
        UIScreen.OnStateChange += (state, screen) =>
        {
            if (state is not (UIState.Opening or UIState.Open))
                return;
            // What covers the screen while a test arranges something is no place to be.
            if (Hand.IsBetweenFrames)
                sm_isAstray |= screen.ParentTag is "Screens" or "Popups";
            else if (!sm_isAstray)
                sm_reached.Add(screen.TID);
        };
    }

    /// <summary>Title, hub and board are where a player can be; a phase that brings its own screen is a short cut.</summary>
    public static void Enter(GamePhase phase) => sm_isAstray = phase switch
    {
        HomePhase => UnitTestHelpers.GetVariable<object?>(phase, "m_initInfo") is not null,
        LobbyPhase or BoardGamePhase => false,
        _ => true,
    };

    /// <summary>For the report: the tests run in many processes.</summary>
    public static void Keep()
    {
        Directory.CreateDirectory(sm_folder);
        File.WriteAllLines(Path.Combine(sm_folder, $"{Environment.ProcessId}"), sm_reached.Select(id => $"{id}"));
    }

    /// <returns>1: there is a screen that no test has reached.</returns>
    public static int Report()
    {
        var reached = Directory.GetFiles(sm_folder).SelectMany(File.ReadAllLines).Select(int.Parse).ToHashSet();
        var missing = FindScreens().Where(path => !reached.Contains(TestContent.Id(path))).ToList();
        foreach (var path in missing.Except(sm_beyond.Keys))
            Console.Error.WriteLine($"{path}: no test reaches it from the title by clicks");
        foreach (var path in sm_beyond.Keys.Except(missing))
            Console.Error.WriteLine($"{path}: a test reaches it, though {nameof(ReachedScreens)} says that no way leads there");
        return missing.Count == sm_beyond.Count ? 0 : 1;
    }

    /// <summary>All layouts of screens but those that only others are built on.</summary>
    private static List<string> FindScreens()
    {
        var layouts = Directory.GetFiles(Path.Combine(Repository.Content, "screens"), "*.xml", SearchOption.AllDirectories)
            .ToDictionary(file => Path.ChangeExtension(Path.GetRelativePath(Repository.Content, file), null).Replace('\\', '/'), File.ReadAllText);
        bool IsScreen(string path) => layouts.TryGetValue(path, out var text) && (text.Contains("<UIScreen") || IsScreen(BaseOf(text)));
        var bases = layouts.Values.Select(BaseOf).ToHashSet();
        return [.. layouts.Keys.Where(path => IsScreen(path) && !(bases.Contains(path) && !IsOpened(path))).Order(StringComparer.Ordinal)];
    }

    private static string BaseOf(string layout) => Base().Match(layout).Groups[1].Value;

    private static bool IsOpened(string path) => Directory.EnumerateFiles(Path.Combine(Repository.Content, "settings"), "*", SearchOption.AllDirectories)
        .Any(file => File.ReadAllText(file).Contains($"\"{path}\""));

    [GeneratedRegex("""^\s*<Use layout="([^"]+)""")]
    private static partial Regex Base();
}
