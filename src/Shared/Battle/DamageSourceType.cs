namespace MORV.Shared;

/// <summary>What caused a hit.</summary>
public enum DamageSourceType { None, Combatant, Augment, BasicFace, Self, Detonate, Reflect }

[Flags]
public enum DamageSourceTypeFlags { None = 0, Combatant = 2, Augment = 4, BasicFace = 8, Self = 16, Detonate = 32, Reflect = 64, All = 126 }

public static class DamageSourceType_Extensions
{
    public static DamageSourceTypeFlags AsSelectionFlag(this DamageSourceType type) =>
        type == DamageSourceType.None ? DamageSourceTypeFlags.None : (DamageSourceTypeFlags)(1 << (int)type);

    /// <summary>Whether the flags contain a type. <c>None</c> is always contained.</summary>
    public static bool ContainsSelector(this DamageSourceTypeFlags flags, DamageSourceType type) =>
        (flags & type.AsSelectionFlag()) == type.AsSelectionFlag();

    /// <summary>Like <see cref="ContainsSelector"/>, except that a hit without a source never matches.</summary>
    public static bool Matches(this DamageSourceTypeFlags flags, DamageSourceType type) => (flags & type.AsSelectionFlag()) != 0;
}
