namespace MORV.Shared;

/// <summary>One group of a skill's targets.</summary>
public enum CombatTargetSelector { None = -1, Caster, PrimaryTargets, SecondaryTargets, DiceTargets, EnvironmentVFX }

[Flags]
public enum CombatTargetSelectionFlags { None = 0, Caster = 1, PrimaryTargets = 2, SecondaryTargets = 4, DiceTargets = 8, All = 15 }

public static class CombatTargetSelectionFlags_Extensions
{
    public static CombatTargetSelectionFlags AsSelectionFlag(this CombatTargetSelector selector) =>
        selector == CombatTargetSelector.None ? CombatTargetSelectionFlags.None : (CombatTargetSelectionFlags)(1 << (int)selector);

    /// <summary>Whether the flags contain a group. <c>None</c> is always contained.</summary>
    public static bool ContainsSelector(this CombatTargetSelectionFlags flags, CombatTargetSelector selector) =>
        (flags & selector.AsSelectionFlag()) == selector.AsSelectionFlag();
}
