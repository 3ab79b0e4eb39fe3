namespace MORV.Client;

/// <summary>
/// All commands of the console: each is a method marked with <see cref="CSRCommandAttribute"/>, in a file of its area's folder. They
/// report by lines of the log <see cref="CSR"/>.
/// </summary>
public sealed partial class CSRCommands : Component
{
    /// <summary>A die has up to twelve faces.</summary>
    public const int MAX_DIE_FACE_INDEX = 11;

    /// <summary>Of a saved game that is handed on.</summary>
    public const string ZIP_FILE_EXTENSION = ".zip";

    /// <summary>Where the commands are explained. It lies beside the content.</summary>
    private const string DOC_URL = "docs/commands.md";

    /// <summary>For faults of the commands themselves. These lines don't show in the console.</summary>
    private static readonly LogSubSystem sm_subSys = LogSubSystem.Create("LobbyCSRCommands");

    protected override void OnCreated()
    {
        CSRCommandProcessor.RegisterCommands(this);
        CSRCommandProcessor.RegisterCommands(GetType());
    }
}
