using System.Globalization;
using System.Text;

/// <summary>A text with numbered gaps, filled only if its line is written.</summary>
public readonly record struct LogFormat(string Format, params object?[] Args) : log.ILogExtension
{
    public void AppendTo(StringBuilder text) => text.AppendFormat(CultureInfo.InvariantCulture, Format, Args);
}
