namespace MORV.Shared;

/// <summary>A stat of an item of gear.</summary>
public sealed class StatBonusV2SaveData(int statTID, bool primary, IEnumerable<float>? rolledValues = null)
{
    private int m_statTID = statTID;
    private readonly bool m_primary = primary;
    private readonly List<float> m_rolledValues = [.. rolledValues ?? []];

    private StatBonusV2SaveData() : this(0, false) { }

    public int StatTID => m_statTID;
    public bool Primary => m_primary;

    /// <summary>The result of each upgrade, from the minimum (0) to the maximum (1).</summary>
    public IReadOnlyList<float> RolledValues => m_rolledValues;

    /// <summary>0 for a secondary stat that is still locked.</summary>
    public int UpgradeCount => m_primary ? 1 : m_rolledValues.Count;

    public void AddRolledValue(float value) => m_rolledValues.Add(value);

    public void RemapStatTo(StatTemplate stat) => m_statTID = stat.TID;

    public bool ShouldSerializem_rolledValues() => m_rolledValues.Count > 0;
}

/// <summary>A stat of gear in the old save format, which contains its value instead of the rolls.</summary>
public sealed class StatBonusSaveData
{
    private readonly int m_statTID;
    private readonly bool m_primary;
    private readonly float m_secondaryStatValue;
    private readonly int m_upgradeCount;

    /// <summary>Returns null if the tables contain no range for the stat.</summary>
    internal StatBonusV2SaveData? Convert(GearTables tables, ProgressionSaveData progress)
    {
        if (m_primary || m_upgradeCount <= 0)
            return new StatBonusV2SaveData(m_statTID, m_primary);
        if (tables.GetRange(m_statTID, progress) is not { } range)
            return null;

        var each = m_secondaryStatValue / m_upgradeCount;
        var rolled = each <= range.Min || Math.Abs(range.Max) < 1e-6f ? 0 : each > range.Max ? 1 : (each - range.Min) / range.Range;
        return new StatBonusV2SaveData(m_statTID, primary: false, Enumerable.Repeat(rolled, m_upgradeCount));
    }
}
