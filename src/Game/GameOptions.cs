namespace MORV.Game;

/// <summary>The options from the command line.</summary>
internal sealed record GameOptions(string DataFolder, int? Seed = null, int Width = 1280, int Height = 720, bool Developer = false,
    string? Script = null, string? Language = null, bool ServiceOnly = false, string? Board = null)
{
    public const string USAGE = """
        usage: ./play [OPTION]...
          --data FOLDER   the folder of the saved game
          --size WxH      the size of the window, such as 1280x720
          --language CODE a language such as de-DE, which is kept as if it had been chosen in the options
          --seed NUMBER   makes the dice repeatable: the same moves get the same rolls
          --developer     adds a console, whose commands the service accepts, logins with test accounts in the options,
                          and reward videos
          --board NAME    only shows a board from content/boards: the arrow keys move the view, Page Up and Page Down
                          switch between the steps of its story, Home and End between the boards of the campaign
          --service       starts only the game service, for several installations, and prints its address; opens no window
          --script FILE   plays the steps in the file, one on each line, or those from standard input if FILE is "-":
                          until HomeUI/play, click HomeUI/play, press Back, wait 2, shot home.png, look, quit;
                          with --developer also any console command: console SetTimeScale 4
        """;

    /// <returns>Null if the arguments aren't valid, or ask for help.</returns>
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
        Console.Error.WriteLine($"{name}: unknown option, or its value is missing or invalid.");
        return null;
    }

    private static int? Pixels(string text) => int.TryParse(text, out var pixels) && pixels > 0 ? pixels : null;
}
