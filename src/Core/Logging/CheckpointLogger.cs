/// <summary>Marks the stages of a task, from its creation to its disposal. They aren't logged, so the marks cost nothing.</summary>
public sealed class CheckpointLogger : IDisposable
{
    public CheckpointLogger(string subsystem, string? startMessage = null, string? disposeMessage = null)
    {
    }

    [PublicAPI]
    public void Checkpoint(string? message, Action<string>? write = null)
    {
    }

    public void Dispose()
    {
    }
}
