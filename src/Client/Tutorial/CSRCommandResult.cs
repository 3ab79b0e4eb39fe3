namespace MORV.Client;

/// <summary>Runs a console command, for tutorials in development. Warnings count as failures, and so does a missing console.</summary>
public sealed class CSRCommandResult : Result
{
    private readonly string m_command = "";

    public override bool RunResult(EventParticipant participant) =>
        CSRCommandProcessor.ProcessCommand(m_command).m_returnType == CSRCommandProcessor.CommandResult.ReturnType.SUCCESS;
}
