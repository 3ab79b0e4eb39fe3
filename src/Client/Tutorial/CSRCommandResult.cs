namespace MORV.Client;

/// <summary>Runs the lines of the developer's console.</summary>
public interface ICommandLine : ICoreManager
{
    /// <returns>Whether it did as it was told, without as much as a warning.</returns>
    bool ProcessCommand(string line);
}

/// <summary>A command of the console, for a developer's lessons. Without a console it fails.</summary>
public sealed class CSRCommandResult : Result
{
    private readonly string m_command = "";

    public override bool RunResult(EventParticipant participant) => CoreManagers.FindManager<ICommandLine>()?.ProcessCommand(m_command) == true;
}
