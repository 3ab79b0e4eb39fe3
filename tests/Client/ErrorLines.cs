namespace MORV.Tests;

/// <summary>While it lives, an error in the log of client or service fails the test like one of the engine's.</summary>
internal sealed class ErrorLines : log.Reactor
{
    public ErrorLines() : base(nameof(ErrorLines), LogLevel.Error) => Activate();

    public override void Write(LogRecord record)
    {
        if (App.Exists)
            App.Current.Log(new(true, record.Line));
    }
}
