using System.Text;

/// <summary>
/// Marks a log line to which the call stack belongs. The stack isn't written, so the mark costs nothing. To write it, use
/// <see cref="Logger.AppendStackTrace"/>.
/// </summary>
public readonly record struct CallStack(bool OneLine, bool Verbose) : log.ILogExtension
{
    public void AppendTo(StringBuilder text)
    {
    }
}
