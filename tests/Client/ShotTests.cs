namespace MORV.Tests;

/// <summary>Opens the samples of <c>./test shots</c> without a window, so that a broken one is found before somebody wants to look at it.</summary>
public sealed class ShotTests
{
    /// <summary>Precedes each text of a made-up translation.</summary>
    private const string MARK = "§";

    private static readonly Dictionary<string, IShot> sm_shots = Picked.From<IShot>(typeof(Shots).Assembly).ToDictionary(Shots.NameOf);

    /// <summary>
    /// Returns all samples, or a share of them: <c>./test</c> opens them in several processes, and passes "2/4" to the second of four.
    /// </summary>
    public static TheoryData<string> Names()
    {
        var share = Environment.GetEnvironmentVariable("MORV_TEST_SHARE") is { Length: > 0 } given ? given : "1/1";
        var (number, count) = share.Split('/') is [var first, var last] ? (int.Parse(first), int.Parse(last)) : throw new FormatException(share);
        return [.. sm_shots.Keys.Where((_, index) => index % count == number - 1)];
    }

    internal static IShot Named(string name) => sm_shots[name];

    /// <summary>
    /// A label that keeps its language was given a finished text. Give it the key instead, or use <c>SetWords</c> or <c>AddWords</c>.
    /// </summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_screen_opens_without_an_error_and_leaves_no_text_in_the_previous_language(string name)
    {
        using var game = new GameRig();
        Func<string, string?> read = TestContent.Library.Index.ReadText;
        StringTable.Instance = new(path => Locale.Instance.IsoCode == "ru_RU" ? Marked(read(path)) : read(path));
        Locale.Instance.SetLocale(new("ru_RU"));
        sm_shots[name].Show(game);

        Locale.Instance.SetLocale(LocIsoCode.English);

        // Russian separates groups of digits by non-breaking spaces.
        var stale = Scene.All<Label>().Where(label => label.IsLive && (label.Text.Contains(MARK) || label.Text.Contains('\u00A0')));
        Assert.Empty(stale.Select(label => $"{label.Owner.Name}: {label.Text}"));
    }

    private static string? Marked(string? table) =>
        table is null ? null : string.Join('\n', table.Split('\n').Select((line, index) => index % 2 == 1 ? MARK + line : line));
}
