using System.Text;

/// <summary>The way by which the program came to a line of the log.</summary>
public readonly record struct CallStack(bool OneLine, bool Verbose) : log.ILogExtension
{
    public void AppendTo(StringBuilder text) => Logger.AppendStackTrace(text, new(skipFrames: 1, fNeedFileInfo: true), OneLine, Verbose);
}
