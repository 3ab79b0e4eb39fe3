using System.Globalization;
using System.Text;

/// <summary>A format string that is only evaluated if the line is written.</summary>
public readonly record struct LogFormat(string Format, params object?[] Args) : log.ILogExtension
{
    public void AppendTo(StringBuilder text) => text.AppendFormat(CultureInfo.InvariantCulture, Format, Args);
}
