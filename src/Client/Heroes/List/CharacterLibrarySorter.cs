namespace MORV.Client;

/// <summary>
/// Sorts a list of heroes: first the one that a tutorial needs, then those who can be unlocked, then the owned ones by the key of the
/// subclass, then the other locked ones.
/// </summary>
public abstract class CharacterLibrarySorterBase : IComparer<CombatantCullNodeData>
{
    public int Compare(CombatantCullNodeData? left, CombatantCullNodeData? right)
    {
        if (left?.Data is not { Combatant: not null, SaveData: not null } one
            || right?.Data is not { Combatant: not null, SaveData: not null } other)
            return HasHero(right).CompareTo(HasHero(left));

        var taught = CharacterInventoryPanel.TutorialSortOverride;
        if (taught != tid.NULL && (one.Combatant.CombatantTID == taught) != (other.Combatant.CombatantTID == taught))
            return one.Combatant.CombatantTID == taught ? -1 : 1;
        if (CheckLocked(one, other) is not 0 and var byLock)
            return byLock;
        if (one.Locked && other.Locked && CompareLocked(left, right) is not 0 and var amongLocked)
            return amongLocked;
        return NodeCompare(left, right) is not 0 and var byKey
            ? byKey
            : HigherFirst(one.SaveData.CombatantTID, other.SaveData.CombatantTID);
    }

    protected static int HigherFirst(int left, int right) => right.CompareTo(left);

    private static bool HasHero(CombatantCullNodeData? node) => node?.Data is { Combatant: not null, SaveData: not null };

    /// <summary>Negative if the left one comes first.</summary>
    protected abstract int NodeCompare(CombatantCullNodeData left, CombatantCullNodeData right);

    /// <summary>Whether a locked hero comes before an owned one.</summary>
    protected virtual bool IsLockedFirst(CharacterEntry.EntryInitData locked, CharacterEntry.EntryInitData owned) => locked.Combatant!.CanUnlock();

    private static int CompareLocked(CombatantCullNodeData left, CombatantCullNodeData right)
    {
        var canUnlock = left.Data.Combatant!.CanUnlock();
        return canUnlock == right.Data.Combatant!.CanUnlock() ? HigherFirst(left.SortPriority, right.SortPriority) : canUnlock ? -1 : 1;
    }

    private int CheckLocked(CharacterEntry.EntryInitData left, CharacterEntry.EntryInitData right)
    {
        if (left.Locked == right.Locked)
            return 0;
        return left.Locked
            ? IsLockedFirst(left, right) ? -1 : 1
            : IsLockedFirst(right, left) ? 1 : -1;
    }
}

public sealed class PowerSorter : CharacterLibrarySorterBase
{
    protected override int NodeCompare(CombatantCullNodeData left, CombatantCullNodeData right) => HigherFirst(left.Power, right.Power);
}

/// <summary>Sorts by a key of the hero, and then by power.</summary>
public abstract class KeySorter : CharacterLibrarySorterBase
{
    protected sealed override int NodeCompare(CombatantCullNodeData left, CombatantCullNodeData right) =>
        HigherFirst(KeyOf(left.Data), KeyOf(right.Data)) is not 0 and var byKey ? byKey : HigherFirst(left.Power, right.Power);

    protected abstract int KeyOf(CharacterEntry.EntryInitData hero);

    /// <summary>Heroes without such a descriptor come last.</summary>
    protected static int PriorityOf(int descriptorTID) =>
        Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID)?.SortPriority ?? int.MinValue;
}

public sealed class LevelSorter : KeySorter
{
    protected override int KeyOf(CharacterEntry.EntryInitData hero) => hero.SaveData!.Progress.m_level;
}

public sealed class StarsSorter : KeySorter
{
    protected override int KeyOf(CharacterEntry.EntryInitData hero) => hero.SaveData!.Progress.HeroRank;
}

public sealed class CombatClassSorter : KeySorter
{
    protected override int KeyOf(CharacterEntry.EntryInitData hero) =>
        PriorityOf(Session.GameSettings.GetCombatClassDescriptor(hero.Template!.DescriptorTIDs));
}

public sealed class FactionSorter : KeySorter
{
    protected override int KeyOf(CharacterEntry.EntryInitData hero) =>
        PriorityOf(Session.GameSettings.GetFactionDescriptor(hero.Template!.DescriptorTIDs));
}

/// <summary>Sorts recommended heroes first. The locked ones come between them and the other owned heroes.</summary>
public sealed class RecommendedSorter(IEnumerable<int>? recommendedCombatantTIDs) : KeySorter
{
    public IReadOnlySet<int> RecommendedCombatantTIDs { get; } = new HashSet<int>(recommendedCombatantTIDs ?? []);

    protected override int KeyOf(CharacterEntry.EntryInitData hero) => IsRecommended(hero) ? 1 : 0;

    protected override bool IsLockedFirst(CharacterEntry.EntryInitData locked, CharacterEntry.EntryInitData owned) =>
        base.IsLockedFirst(locked, owned) || !IsRecommended(owned);

    private bool IsRecommended(CharacterEntry.EntryInitData hero) => RecommendedCombatantTIDs.Contains(hero.Combatant!.CombatantTID);
}
