namespace MORV.Client;

/// <summary>Yes or no. A word means yes if it contains a t, 1, y or *. So "on" means no.</summary>
public sealed class CSRParameterBool : CSRParameter, ICSRParameterToggle
{
    public override bool Accepts(Type type) => type == typeof(bool);

    public bool IsToggled(string text) => text.AsSpan().ContainsAny("tT1yY*");

    public CSRParameterValue Value(bool isOn) => new(isOn, isOn ? "True" : "False", isOn ? "true" : "false");

    public override CSRParameterValue RandomValue() => Value(VisualRandom.Shared.Next(2) == 1);

    public override CSRParameterValue ArgumentValue(string text, out string error, out string warning)
    {
        error = warning = "";
        return Value(IsToggled(text));
    }

    public override CSRParameterValue DefaultValue() => Value(ParamInfo is { HasDefaultValue: true, DefaultValue: true });
}
