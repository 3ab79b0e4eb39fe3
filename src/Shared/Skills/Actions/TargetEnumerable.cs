namespace MORV.Shared;

/// <summary>The current fighters in several target groups, for use in a <c>foreach</c> loop. If there is no caster, it is left out.</summary>
public readonly struct TargetEnumerable(CombatTargetData? targets, CombatTargetSelectionFlags groups)
{
    public Enumerator GetEnumerator() => new(Gather());

    /// <summary>Returns the fighters as a list, for actions that have to count or shuffle them. The list must be disposed.</summary>
    public PooledList<CombatantInstance> Gather()
    {
        var fighters = PooledList<CombatantInstance>.Rent();
        targets?.GetTargetsByFlags(groups, fighters.Items);
        return fighters;
    }

    /// <summary>
    /// Whether any of the fighters has an augment of this type or, if <paramref name="carries"/> is false, whether any of them doesn't.
    /// </summary>
    public bool AnyWithAugment(int descriptorTID, bool carries = true)
    {
        foreach (var fighter in this)
        {
            if (fighter.HasAugmentOfType(descriptorTID) == carries)
                return true;
        }
        return false;
    }

    public struct Enumerator(PooledList<CombatantInstance> fighters) : IDisposable
    {
        private int m_index = -1;

        public readonly CombatantInstance Current => fighters.Items[m_index];

        public bool MoveNext() => ++m_index < fighters.Items.Count;

        public readonly void Dispose() => fighters.Dispose();
    }
}
