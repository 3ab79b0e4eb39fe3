namespace MORV.Shared;

/// <summary>The fighters of some target groups as they are now, for one <c>foreach</c>. A missing caster is left out.</summary>
public readonly struct TargetEnumerable(CombatTargetData? targets, CombatTargetSelectionFlags groups)
{
    public Enumerator GetEnumerator() => new(Gather());

    /// <summary>The same fighters as a list, for an action that counts or shuffles them. Dispose it.</summary>
    public PooledList<CombatantInstance> Gather()
    {
        var fighters = PooledList<CombatantInstance>.Rent();
        targets?.GetTargetsByFlags(groups, fighters.Items);
        return fighters;
    }

    /// <summary>Whether one of them carries an effect of that kind or, if not <paramref name="carries"/>, lacks one.</summary>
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
