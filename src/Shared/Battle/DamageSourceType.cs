namespace MORV.Shared;

/// <summary>Where a hit comes from.</summary>
public enum DamageSourceType { None, Combatant, Augment, BasicFace, Self, Detonate, Reflect }

[Flags]
public enum DamageSourceTypeFlags { None = 0, Combatant = 2, Augment = 4, BasicFace = 8, Self = 16, Detonate = 32, Reflect = 64, All = 126 }

public static class DamageSourceType_Extensions
{
    public static DamageSourceTypeFlags AsSelectionFlag(this DamageSourceType type) =>
        type == DamageSourceType.None ? DamageSourceTypeFlags.None : (DamageSourceTypeFlags)(1 << (int)type);

    /// <summary><c>None</c> is in every set.</summary>
    public static bool ContainsSelector(this DamageSourceTypeFlags flags, DamageSourceType type) =>
        (flags & type.AsSelectionFlag()) == type.AsSelectionFlag();

    /// <summary>Unlike <see cref="ContainsSelector"/>, a hit without a source matches nothing.</summary>
    public static bool Matches(this DamageSourceTypeFlags flags, DamageSourceType type) => (flags & type.AsSelectionFlag()) != 0;
}
