namespace MORV.Game;

/// <summary>What the command line says.</summary>
internal sealed record GameOptions(string DataFolder, int? Seed = null, int Width = 1280, int Height = 720, bool Developer = false,
    string? Script = null, string? Language = null, bool ServiceOnly = false, string? Board = null)
{
    public const string USAGE = """
        usage: ./play [OPTION]...
          --data FOLDER   where the saved game lies
          --size WxH      the window, as 1280x720
          --language CODE in place of the machine's, as de-DE; one that was chosen in the options goes first
          --seed NUMBER   the same moves then give the same dice
          --developer     there is a console, whose commands the service obeys; the options offer logins with test
                          accounts, and there are videos to watch
          --board NAME    only shows a board of content/boards: the arrow keys look around, Page Up and Page Down turn
                          the steps of its story, Home and End the boards of the campaign
          --service       no window: only the game service, for several installations; it prints its address
          --script FILE   plays by itself ("-": from standard input, to its end), one step a line:
                          until HomeUI/play, click HomeUI/play, press Back, wait 2, shot home.png, look, quit;
                          with --developer also any line of the console: console SetTimeScale 4
        """;

    /// <returns>Null: these are no options of the game.</returns>
    public static GameOptions? Parse(string[] arguments)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        GameOptions? options = new(Path.Combine(home, "MORV"));
        for (var rest = new Queue<string>(arguments); options is not null && rest.TryDequeue(out var name);)
        {
            options = name switch
            {
                "--developer" => options with { Developer = true },
                "--service" => options with { ServiceOnly = true },
                "--board" when rest.TryDequeue(out var board) => options with { Board = board },
                "--data" when rest.TryDequeue(out var folder) => options with { DataFolder = Path.GetFullPath(folder) },
                "--language" when rest.TryDequeue(out var code) => options with { Language = code },
                "--script" when rest.TryDequeue(out var file) && (file == "-" || File.Exists(file)) => options with { Script = file },
                "--seed" when rest.TryDequeue(out var text) && int.TryParse(text, out var seed) => options with { Seed = seed },
                "--size" when rest.TryDequeue(out var size) && size.Split('x') is [var x, var y] && Pixels(x) is { } width
                    && Pixels(y) is { } height =>
                    options with { Width = width, Height = height },
                "--help" => null,
                _ => Refuse(name),
            };
        }
        return options;
    }

    private static GameOptions? Refuse(string name)
    {
        Console.Error.WriteLine($"{name}: there is no such option, or what follows doesn't fit it.");
        return null;
    }

    private static int? Pixels(string text) => int.TryParse(text, out var pixels) && pixels > 0 ? pixels : null;
}
