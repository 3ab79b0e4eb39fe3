/// <summary>Marks a text field of a template or layout that contains the name of a feature flag.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FeatureFlagNameAttribute : FieldMarkerAttribute;
