namespace MORV.Service;

/// <summary>Runs the service for the game. It prints its address on one line, and ends when its standard input is closed.</summary>
internal static class Program
{
    private const string Usage = "usage: Service --content FOLDER --art FOLDER --data FOLDER [--seed NUMBER] [--developer] [--private]";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("Service");

    private static int Main(string[] arguments)
    {
        TypeNames.Add(typeof(TemplateObject).Assembly);
        TypeNames.Add(typeof(GameSession).Assembly);
        TypeNames.Add(typeof(Program).Assembly);
        if (ServiceOptions.Parse(arguments) is not { } options)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        StartProfile.Use(options.DataFolder);
        log.DebugReactor.DefaultTriggerLevel = options.Developer ? LogLevel.Status : LogLevel.Warning;
        using var file = new TextFileReactor(SaveReport.LOG_FILE, log.DebugReactor.DefaultTriggerLevel);
        file.Activate();
        file.SetFolder(options.DataFolder);
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => sm_log.Abort("The game service has crashed", crash.ExceptionObject as Exception);

        // These aren't passed as arguments, because everybody on the machine can read those.
        options = options with
        {
            Address = Environment.GetEnvironmentVariable(ServiceRoutes.ADDRESS_VARIABLE),
            PrivateKey = Environment.GetEnvironmentVariable(ServiceRoutes.PRIVATE_KEY_VARIABLE),
        };
        try
        {
            using var service = new GameService(options);
            Console.WriteLine(service.Address);
            service.WarmUp();

            // The system closes this pipe no matter how the game ends, so the service never stays behind.
            Console.OpenStandardInput().CopyTo(Stream.Null);
            return 0;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            sm_log.Error("The game service can't start", fault);
            return 1;
        }
    }
}
