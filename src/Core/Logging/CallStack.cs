using System.Text;

/// <summary>Appends the current call stack to a log line.</summary>
public readonly record struct CallStack(bool OneLine, bool Verbose) : log.ILogExtension
{
    public void AppendTo(StringBuilder text) => Logger.AppendStackTrace(text, new(skipFrames: 1, fNeedFileInfo: true), OneLine, Verbose);
}
