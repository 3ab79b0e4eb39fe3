namespace MORV.Tests;

/// <summary>The samples of <c>./test shots</c>, without a window: one that breaks is found before somebody wants to look at it.</summary>
public sealed class ShotTests
{
    /// <summary>Stands before each text of a made-up translation.</summary>
    private const string MARK = "§";

    private static readonly Dictionary<string, IShot> sm_shots = Picked.From<IShot>(typeof(Shots).Assembly).ToDictionary(Shots.NameOf);

    /// <summary>All of them, or a share: <c>./test</c> has several processes open them, and tells the second of four "2/4".</summary>
    public static TheoryData<string> Names()
    {
        var share = Environment.GetEnvironmentVariable("MORV_TEST_SHARE") is { Length: > 0 } given ? given : "1/1";
        var (number, count) = share.Split('/') is [var first, var last] ? (int.Parse(first), int.Parse(last)) : throw new FormatException(share);
        return [.. sm_shots.Keys.Where((_, index) => index % count == number - 1)];
    }

    internal static IShot Named(string name) => sm_shots[name];

    /// <summary>If a label stayed behind, it was given finished words: give it the key, or use <c>SetWords</c> or <c>AddWords</c>.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_opens_without_an_error_and_nothing_on_it_stays_in_the_language_before(string name)
    {
        using var game = new GameRig();
        Func<string, string?> read = TestContent.Library.Index.ReadText;
        StringTable.Instance = new(path => Locale.Instance.IsoCode == "ru_RU" ? Marked(read(path)) : read(path));
        Locale.Instance.SetLocale(new("ru_RU"));
        sm_shots[name].Show(game);

        Locale.Instance.SetLocale(LocIsoCode.English);

        // Russian parts the digits of a number with a blank that doesn't break.
        var stale = Scene.All<Label>().Where(label => label.IsLive && (label.Text.Contains(MARK) || label.Text.Contains('\u00A0')));
        Assert.Empty(stale.Select(label => $"{label.Owner.Name}: {label.Text}"));
    }

    private static string? Marked(string? table) =>
        table is null ? null : string.Join('\n', table.Split('\n').Select((line, index) => index % 2 == 1 ? MARK + line : line));
}
