namespace Engine;

/// <summary>Marks a field or property that a layout fills, or a method that it calls. The content check names missing and needless marks.</summary>
[MeansImplicitUse]
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class FromLayoutAttribute : Attribute;
