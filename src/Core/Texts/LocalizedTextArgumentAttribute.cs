/// <summary>Tells writers which placeholder the text in this field may contain. Not used by the game.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class LocalizedTextArgumentAttribute(string name, string tooltip, bool required = true, bool showText = true) : Attribute
{
    public LocalizedTextArgumentAttribute(string name = "", bool required = true, bool showText = true) : this(name, "", required, showText)
    {
    }

    public string Name => name;

    public string Tooltip => tooltip;

    public bool Required => required;

    public bool ShowText => showText;
}
