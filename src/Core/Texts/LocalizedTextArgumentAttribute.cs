/// <summary>Tells whoever writes the text of this field which gap it may use. The game doesn't read it.</summary>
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
