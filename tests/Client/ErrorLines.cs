namespace MORV.Tests;

/// <summary>While this object exists, an error in the log of client or service fails the test, as the engine's errors do.</summary>
internal sealed class ErrorLines : log.Reactor
{
    public ErrorLines() : base(nameof(ErrorLines), LogLevel.Error) => Activate();

    public override void Write(LogRecord record)
    {
        if (App.Exists)
            App.Current.Log(new(true, record.Line));
    }
}
