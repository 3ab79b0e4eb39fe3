namespace JetBrains.Annotations;

/// <summary>
/// Marks what must stay although nothing in the game uses it, because the game's platform requires it. On a type, it covers all members. The
/// tests name members whose mark is missing or needless. Editors know this attribute and the others in this file by their names.
/// </summary>
/// <param name="reason">Why it must stay, if not for the platform.</param>
[MeansImplicitUse(ImplicitUseTargetFlags.WithMembers)]
[AttributeUsage(AttributeTargets.All, Inherited = false)]
public sealed class PublicAPIAttribute(string? reason = null) : Attribute
{
    public string? Reason => reason;
}

/// <summary>On an attribute: whatever it marks is used, though not by code that refers to it. Usually, it is found by reflection.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MeansImplicitUseAttribute(ImplicitUseTargetFlags targetFlags = ImplicitUseTargetFlags.Itself) : Attribute
{
    public ImplicitUseTargetFlags TargetFlags => targetFlags;
}

[Flags]
public enum ImplicitUseTargetFlags
{
    Itself = 1,
    Members = 2,
    WithInheritors = 4,
    WithMembers = Itself | Members,
}
