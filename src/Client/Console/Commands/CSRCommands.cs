namespace MORV.Client;

/// <summary>
/// All console commands. Each is a method marked with <see cref="CSRCommandAttribute"/>, in a file in its area's folder. Their output goes
/// to the log of <see cref="CSR"/>.
/// </summary>
public sealed partial class CSRCommands : Component
{
    /// <summary>A die has up to twelve faces.</summary>
    public const int MAX_DIE_FACE_INDEX = 11;

    /// <summary>The extension of exported save files.</summary>
    [PublicAPI] public const string ZIP_FILE_EXTENSION = ".zip";

    /// <summary>The document that explains the commands. It lies beside the content.</summary>
    private const string DOC_URL = "docs/commands.md";

    /// <summary>For errors in the commands themselves. Its lines don't appear in the console.</summary>
    private static readonly LogSubSystem sm_subSys = LogSubSystem.Create("LobbyCSRCommands");

    protected override void OnCreated()
    {
        CSRCommandProcessor.RegisterCommands(this);
        CSRCommandProcessor.RegisterCommands(GetType());
    }
}
