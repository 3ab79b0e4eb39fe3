using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// A player who clicks everything once, to see where it leads. The walker remembers the way to each control that it has seen, and returns
/// to those that it has left out. Controls that it has clicked as one player are skipped for the next.
/// </summary>
public sealed partial class Walker
{
    private const int MOST_PRESSES = 3000;

    /// <summary>How many controls are clicked of those that differ only in their hero, item or number.</summary>
    private const int ALIKE = 3;

    /// <summary>How many times the walker tries to return to the same control.</summary>
    private const int RETURNS = 2;

    private const string CONFIRM = "MessageBox/Column/m_buttonRow/confirm";

    private static readonly HashSet<string> sm_subjects =
        [.. TestContent.Library.Index.TemplatePaths.Where(path => Subjects().IsMatch(path)).Select(path => path[(path.LastIndexOf('/') + 1)..])];

    private readonly Dictionary<string, List<string>> m_ways = [];
    private readonly Dictionary<string, int> m_returns = [];
    private readonly Dictionary<string, int> m_alike = [];
    private readonly HashSet<string> m_pressed = [], m_idle = [], m_reported = [];
    private readonly HashSet<int> m_screens = [];
    private GameRig m_game = null!;
    private string? m_last;
    private bool m_isBold;
    private int m_errors;

    /// <summary>The layouts of all screens that have been open.</summary>
    public IReadOnlySet<int> Screens => m_screens;

    /// <summary>Errors in the log, and texts that no player should read, each with the last click before it.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Continues with this game, which must have reached the title.</summary>
    public void Enter(GameRig game)
    {
        m_game = game;
        m_errors = 0;
        m_returns.Clear();
        UIScreen.OnStateChange += (state, screen) =>
        {
            if (state is UIState.Opening or UIState.Open)
                m_screens.Add(screen.TID);
        };
    }

    /// <summary>Starts from the hub, and ends there when nothing new is left.</summary>
    public void Explore()
    {
        m_game.GoHome();
        m_last = null;
        for (var presses = 0; presses < MOST_PRESSES; presses++)
        {
            var screen = Look();
            if (PressSomethingNew(screen))
                continue;
            if (screen.Control("HomeUI/play") is null)
            {
                LeaveScreen(screen);
                continue;
            }

            var leftOut = m_ways.Where(way => way.Value.Count > 0 && IsNew(way.Key) && !LeadsBack(way.Key) && m_returns.GetValueOrDefault(way.Key) < RETURNS)
                .OrderBy(way => m_returns.GetValueOrDefault(way.Key)).ThenBy(way => way.Value.Count).Select(way => way.Key).FirstOrDefault();
            if (leftOut is not null)
                SetOutFor(leftOut);
            else if (m_isBold = !m_isBold)
                continue;
            else
                return;
        }
        Assert.Fail($"the walk doesn't end; its last place was {m_last}");
    }

    private List<VisibleElement> Look()
    {
        var seen = UiDriver.LookAround();
        var texts = seen.Where(sight => !sight.IsControl && Unfinished().IsMatch(sight.Text)).Select(sight => $"\"{sight.Text}\" at {sight.Path}");
        var errors = m_game.App.Errors.Skip(m_errors).Select(error => error.Text);
        Faults.AddRange(texts.Concat(errors).Where(m_reported.Add).Select(fault => $"after {m_last}: {fault}"));
        m_errors = m_game.App.Errors.Count;
        return seen.FindAll(sight => sight.IsControl);
    }

    private bool PressSomethingNew(List<VisibleElement> screen)
    {
        var fresh = screen.Select(control => (Control: control, Key: KeyOf(control))).Where(one => IsNew(one.Key)).ToList();
        foreach (var (_, key) in fresh)
            m_ways.TryAdd(key, m_last is null ? [] : [.. m_ways.GetValueOrDefault(m_last, []), m_last]);
        if (fresh.Count == 0)
            return false;

        var (next, name) = fresh.OrderBy(one => LeadsBack(one.Key)).ThenBy(one => m_alike.GetValueOrDefault(KindOf(one.Key))).First();
        var before = string.Join(' ', screen);
        m_pressed.Add(name);
        m_alike[KindOf(name)] = m_alike.GetValueOrDefault(KindOf(name)) + 1;
        Press(next, name);

        // If nothing has changed, the screen may not have been ready, so the control gets a second chance.
        if (!m_game.App.IsQuitting && m_idle.Add(name) && before == string.Join(' ', Ways.Pressable()))
        {
            m_pressed.Remove(name);
            m_alike[KindOf(name)]--;
        }
        return true;
    }

    private void Press(VisibleElement control, string key)
    {
        m_last = key;
        UiDriver.Click(control);
        m_game.ComesToRest(3);
        m_game.WaitForToken();
        if (!m_game.App.IsQuitting)
            return;
        m_game.Restart();
        Enter(m_game);
        m_game.Enter(new LobbyPhase());
        m_game.GoHome();
    }

    private void LeaveScreen(List<VisibleElement> screen)
    {
        UiDriver.Press(Key.Back);
        m_game.ComesToRest(3);
        if (GameManager.Instance.CurrentGamePhase is not HomePhase || string.Join(' ', screen) == string.Join(' ', Ways.Pressable()))
            m_game.GoHome();
    }

    private void SetOutFor(string key)
    {
        m_returns[key] = m_returns.GetValueOrDefault(key) + 1;
        foreach (var step in m_ways[key])
        {
            if (Ways.Pressable().FindAll(sight => KeyOf(sight) == step) is not [var there, ..])
                return;
            Press(there, step);
        }
    }

    private bool IsNew(string key) => !m_pressed.Contains(key) && m_alike.GetValueOrDefault(KindOf(key)) < ALIKE && (m_isBold || !IsGrave(key));

    private static bool LeadsBack(string key) => key.EndsWith("m_back") || key.Contains("lose") || key.Contains("cancel");

    /// <summary>Whether the click may change too much: it may leave the guild, sell everything, or switch to German. Such clicks come last.</summary>
    private static bool IsGrave(string key) => key.StartsWith(CONFIRM) || key.Contains("/language/") || key.EndsWith("/quit");

    /// <summary>Returns the path from the screen on, without the numbers of rows. For a button of a message box it includes the caption.</summary>
    private static string KeyOf(VisibleElement control)
    {
        const string SHEET = "/UICanvas/";
        var name = control.Path.IndexOf(SHEET) is >= 0 and var sheet ? control.Path[(sheet + SHEET.Length)..] : control.Path;
        return RowNumbers().Replace(name.StartsWith(CONFIRM) ? $"{name} {control.Text}" : name, "");
    }

    /// <summary>Returns the same text for all heroes, items or levels.</summary>
    private static string KindOf(string key) => string.Join('/', key.Split('/').Select(name => sm_subjects.Contains(name) ? "*" : name));

    /// <summary>Longer numbers are ids. Those of slots are kept, because each slot holds something different.</summary>
    [GeneratedRegex(@"(?<!\d|slot|slot-)\d{1,4}(?!\d)")]
    private static partial Regex RowNumbers();

    [GeneratedRegex("^(heroes|enemies|skills|talents|gear|dice|lockets|ribbons|goals|looks|dungeons|augments)/")]
    private static partial Regex Subjects();

    /// <summary>Matches a text key that was shown instead of its text, or a placeholder that wasn't filled.</summary>
    [GeneratedRegex(@"[A-Z]+_[A-Z]+|\$[A-Z]+\$|\?\?|^\*")]
    private static partial Regex Unfinished();
}
