/// <summary>Tells the reader that a text field of a template or layout holds the name of a feature's switch.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FeatureFlagNameAttribute : Attribute;
