using System.Text.RegularExpressions;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>
/// Records which screens the tests reach as a player does: from title, hub or board, by clicks alone. After all tests, <c>./test</c> lists
/// the screens that none has reached, because no player would ever see them.
/// </summary>
internal static partial class ReachedScreens
{
    /// <summary>Screens that players can't reach, with the reason.</summary>
    private static readonly Dictionary<string, string> sm_unreachable = new()
    {
        ["screens/Economy/BuyMultipleUI"] = "nothing is sold in an amount that the player chooses",
        ["screens/Heroes/CharacterLibraryNoChangesUI"] = "the list of all heroes always allows changes",
        ["screens/Reminders/PNPermissionUI"] = "a phone asks this before it shows notifications; a desktop doesn't",
        ["screens/Activities/HeroArenaActivityLockedUI"] = "no hero of the Ring is announced in advance",
        ["screens/Friends/AddFriendsUI"] = "the hub opens the screen with all pages about friends, and this one has only one of them",
        ["screens/Friends/BlockUsersUI"] = "the same",
        ["screens/UI/CameraSnapshot"] = "no screen stops the clocks behind it",
        ["screens/UI/LoadingOverlayNonModal"] = "whatever takes time covers the window or a part of it",
        ["screens/Console/CombatantGreenScreenUI"] = "only the developer's console opens it",
        ["screens/Login/TestAccountUI"] = "only the developer has an account elsewhere to log in with",
        ["screens/Marketing/AdvertUI"] = "only the developer sees adverts",
        ["screens/Home/RateTheGameUI"] = "only the developer has a store to rate the game in",
    };

    private static readonly string sm_folder = Path.Combine(Repository.Artifacts, "reached");
    private static readonly HashSet<int> sm_reached = [];

    /// <summary>Whether the test has opened a screen by itself. What it reaches from there doesn't count.</summary>
    private static bool sm_hasTakenShortCut;

    /// <summary>Must be called for each app, because a new one has no subscribers.</summary>
    public static void Watch()
    {
        sm_hasTakenShortCut = false;
        UIScreen.OnStateChange += (state, screen) =>
        {
            if (state is not (UIState.Opening or UIState.Open))
                return;
            // A screen that opens while a test sets something up isn't one that the player has reached.
            if (UiDriver.IsBetweenFrames)
                sm_hasTakenShortCut |= screen.ParentTag is "Screens" or "Popups";
            else if (!sm_hasTakenShortCut)
                sm_reached.Add(screen.TID);
        };
    }

    /// <summary>Players can start from title, hub and board. A phase that opens a screen of its own is a short cut.</summary>
    public static void Enter(GamePhase phase) => sm_hasTakenShortCut = phase switch
    {
        HomePhase => UnitTestHelpers.GetVariable<object?>(phase, "m_initInfo") is not null,
        LobbyPhase or BoardGamePhase => false,
        _ => true,
    };

    /// <summary>Saves the list for the report, because the tests run in many processes.</summary>
    public static void Keep()
    {
        Directory.CreateDirectory(sm_folder);
        File.WriteAllLines(Path.Combine(sm_folder, $"{Environment.ProcessId}"), sm_reached.Select(id => $"{id}"));
    }

    /// <returns>False if it has listed any.</returns>
    public static bool Report()
    {
        var reached = Directory.GetFiles(sm_folder).SelectMany(File.ReadAllLines).Select(int.Parse).ToHashSet();
        var unreached = FindScreens().FindAll(path => !reached.Contains(TestContent.Id(path)) && !sm_unreachable.ContainsKey(path));
        unreached.ForEach(path => Console.WriteLine($"{path}: no test reaches it by clicks from title, hub or board"));
        return unreached.Count == 0;
    }

    /// <summary>Returns all layouts of screens, except for those that only serve as a base for others.</summary>
    private static List<string> FindScreens()
    {
        var layouts = Directory.GetFiles(Repository.Content, "*.xml", SearchOption.AllDirectories)
            .ToDictionary(file => Path.ChangeExtension(Path.GetRelativePath(Repository.Content, file), null).Replace('\\', '/'), File.ReadAllText);
        var settings = string.Concat(
            Directory.GetFiles(Path.Combine(Repository.Content, "settings"), "*", SearchOption.AllDirectories).Select(File.ReadAllText));
        var bases = layouts.Values.Select(BaseOf).Where(path => !settings.Contains($"\"{path}\"")).ToHashSet();
        bool IsScreen(string path) => layouts.TryGetValue(path, out var text) && (text.Contains("<UIScreen") || IsScreen(BaseOf(text)));
        return [.. layouts.Keys.Where(path => path.StartsWith("screens/") && IsScreen(path) && !bases.Contains(path)).Order(StringComparer.Ordinal)];
    }

    private static string BaseOf(string layout) => Base().Match(layout).Groups[1].Value;

    [GeneratedRegex("""^\s*<Use layout="([^"]+)""")]
    private static partial Regex Base();
}
