using System.Globalization;
using Desktop;
using Platform.Networking;
using Platform.Utility;

namespace MORV.Game;

/// <summary>Starts the service, opens the window, and runs the game in it.</summary>
internal static class Program
{
    private static readonly LogSubSystem sm_engineLog = LogSubSystem.Create("Engine");

    private static int Main(string[] arguments)
    {
        if (GameOptions.Parse(arguments) is not { } options)
        {
            Console.Error.WriteLine(GameOptions.USAGE);
            return arguments.Contains("--help") ? 0 : 2;
        }

        // The program is in artifacts/publish/Game/release or in artifacts/bin/Game/CONFIGURATION.
        var artifacts = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../.."));
        var content = Path.GetFullPath(Path.Combine(artifacts, "../content"));
        var art = Path.Combine(artifacts, "art");

        // This comes before anything is read or written there.
        try
        {
            PrivateFolder.Create(options.DataFolder);
            if (PrivateFolder.FindSpecialFile(options.DataFolder) is { } specialFile)
            {
                // The player may have closed a folder by mistake, and their save may be in it.
                var isFolder = new DirectoryInfo(specialFile) is { Exists: true, LinkTarget: null };
                return Refuse(isFolder ? "SAVE_HAS_CLOSED_FOLDER" : "SAVE_HAS_SPECIAL_FILE", specialFile, content);
            }
        }
        catch (UnauthorizedAccessException) when (Directory.Exists(options.DataFolder))
        {
            return Refuse("SAVE_NOT_YOURS", options.DataFolder, content);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The service notices this too, and the player is told.
        }

        StartProfile.Use(options.DataFolder);
        log.TextFileReactor.DefaultTriggerLevel = options.Developer ? LogLevel.All : LogLevel.Warning;
        log.TextFileReactor.SetFolder(options.DataFolder);

        // This is the last file that ./play creates.
        if (!File.Exists(Path.Combine(art, BundleNames.PLAYER_ROOT_BUNDLE)))
        {
            Console.Error.WriteLine("The pictures and sounds haven't been made yet. Start the game with ./play, which makes them.");
            return 1;
        }

        if (options.Board is { } board)
            return ShowBoard(board, content, art, options);

        // Opening a window takes time. Meanwhile the service starts, and the content index is read.
        var running = options.ServiceOnly ? null : ClientConfig.FindRunningService(options.DataFolder);
        using var service = running is null
            ? new ServiceProcess(content, art, options.DataFolder, options.Seed, options.Developer, isShared: options.ServiceOnly)
            : null;
        if (options.ServiceOnly)
            return Serve(service!);
        var index = Task.Run(() => ContentIndex.OfShipped(content, art));
        var pictures = Task.Run(() => ClientStart.OpenArt(art));
        _ = Task.Run(ClientStart.WarmUpSaves);
        _ = index.ContinueWith(read => ClientStart.WarmUp(read.Result), TaskScheduler.Default);
        var script = options.Script is null ? null : new Script(options.Script);
        var isServed = false;
        Window.Run("MORV", content, options.DataFolder, app =>
        {
            app.Logged += Report;
            app.Sockets.ConnectCallback = ServiceConnection.Open;
            if (options.Language is { } language)
                Preferences.SetText(LocaleManifest.PREFERRED_LOCALE_KEY, language);
            ClientStart.Prepare(index.Result, pictures.Result);
            MORVUIPatching.IsDeveloperMode = options.Developer;
            if (options.Developer)
            {
                Platform.Login.TestAccounts.InstallStandIns();
                MarketingStandIns.Install();
                MemoryDisplay.Install();
                DeveloperConsole.Install();
            }
            var address = running ?? service!.Address;
            isServed = address is not null;
            if (isServed)
                UIPatching.Boot(address!);
            else
                app.Quit();
        }, options.Width, options.Height, script is null ? null : script.Step);
        if (!isServed && script is null)
            Window.ShowFault("MORV", new LocalizationText("SAVE_NO_SERVICE").Text, new LocalizationText("SAVE_QUIT").Text);
        return isServed && script is not { HasFailed: true } ? 0 : 1;
    }

    /// <summary>Tells the player why the game doesn't use the data folder. Somebody else may have prepared it, to get at the player's files.</summary>
    private static int Refuse(string text, string found, string contentFolder)
    {
        // The player's choice of a language is in the data folder, so this message is in the machine's language.
        var texts = new StringTable(
            path => Path.Combine(contentFolder, path) is var file && File.Exists(file) ? File.ReadAllText(file) : null,
            path => $"{path}.{LocIsoCode.FromSystemLanguage(CultureInfo.CurrentUICulture.Name).CultureIsoCode}");
        Window.ShowFault("MORV", texts.GetStringWithFormat(new(text), new MadlibBlock().AddVerbatim("FILE", found)));
        return 1;
    }

    private static void Report(LogEntry entry) =>
        sm_engineLog.Log(entry.IsError ? LogLevel.Error : LogLevel.Warning, entry.Text, entry.Exception);

    /// <summary>Shows a board without starting the service or using a save.</summary>
    private static int ShowBoard(string board, string content, string art, GameOptions options)
    {
        var index = ContentIndex.OfShipped(content, art);
        if (!index.IsTemplate($"boards/{board}"))
        {
            var boards = index.Paths.Where(path => path.StartsWith("boards/", StringComparison.Ordinal)).Select(path => path["boards/".Length..]);
            Console.Error.WriteLine($"There is no board \"{board}\". Choose one of: {string.Join(", ", boards.Order(StringComparer.Ordinal))}");
            return 2;
        }
        var script = options.Script is null ? null : new Script(options.Script);
        Window.Run("MORV", content, options.DataFolder, app =>
        {
            app.Logged += Report;
            ClientStart.Prepare(index, art);
            BoardEnvironmentViewer.Open(board);
        }, options.Width, options.Height, script is null ? null : script.Step);
        return script is { HasFailed: true } ? 1 : 0;
    }

    /// <summary>Runs only the service, until this program is ended from outside.</summary>
    private static int Serve(ServiceProcess service)
    {
        if (service.Address is not { } address)
            return 1;
        Console.WriteLine(address);
        Thread.Sleep(Timeout.Infinite);
        return 0;
    }
}
