namespace MORV.Client;

/// <summary>A command of the console, for a developer's lessons. It fails with a warning too, and always where there is no console.</summary>
public sealed class CSRCommandResult : Result
{
    private readonly string m_command = "";

    public override bool RunResult(EventParticipant participant) =>
        CSRCommandProcessor.ProcessCommand(m_command).m_returnType == CSRCommandProcessor.CommandResult.ReturnType.SUCCESS;
}
