namespace MORV.Client;

/// <summary>Any text; the console puts it in quotes.</summary>
public sealed class CSRParameterText : CSRParameter, ICSRParameterTextInputField
{
    public override bool Accepts(Type type) => type == typeof(string);

    /// <summary>Its value is always null, because there is nothing to choose from.</summary>
    public override CSRParameterValue RandomValue() => new(null);

    public override CSRParameterValue? ArgumentValue(string text, out string error, out string warning)
    {
        warning = "";
        return IsBound(out error) ? ValueOf(text) : null;
    }

    public override CSRParameterValue DefaultValue() => ValueOf(ParamInfo is { HasDefaultValue: true, DefaultValue: string text } ? text : "");

    public CSRParameterValue? InputTextValue(string text) => ArgumentValue(text, out _, out _);

    private static CSRParameterValue ValueOf(string text) => new(text, text.Replace("\"", ""), CSRParameterValue.Quote(text));
}
