using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace MORV.Shared;

/// <summary>
/// Adds up amounts by fighter and damage source. The fighters are kept in the order of their first hit, because counter-attacks are rolled
/// in that order.
/// </summary>
internal sealed class DamageTally
{
    private readonly Dictionary<CombatantInstance, BySource> m_amounts = [];

    public Dictionary<CombatantInstance, BySource>.KeyCollection Fighters => m_amounts.Keys;

    public void Add(CombatantInstance target, DamageSourceType source, int amount) =>
        CollectionsMarshal.GetValueRefOrAddDefault(m_amounts, target, out _)[(int)source] += amount;

    public int From(CombatantInstance target, DamageSourceType source) =>
        m_amounts.TryGetValue(target, out var amounts) ? amounts[(int)source] : 0;

    public int Sum(CombatantInstance? target)
    {
        var sum = 0;
        if (target != null && m_amounts.TryGetValue(target, out var amounts))
        {
            foreach (var amount in amounts)
                sum += amount;
        }
        return sum;
    }

    /// <summary>Removes amounts below 1 and those without a source, as well as fighters without any other amounts.</summary>
    public void Clean()
    {
        foreach (var fighter in m_amounts.Keys)
        {
            ref var amounts = ref CollectionsMarshal.GetValueRefOrNullRef(m_amounts, fighter);
            amounts[(int)DamageSourceType.None] = 0;
            var any = false;
            foreach (ref var amount in amounts)
            {
                amount = Math.Max(0, amount);
                any |= amount > 0;
            }
            if (!any)
                m_amounts.Remove(fighter);
        }
    }

    public void Clear() => m_amounts.Clear();

    [InlineArray((int)DamageSourceType.Reflect + 1)]
    internal struct BySource
    {
        private int m_first;
    }
}
