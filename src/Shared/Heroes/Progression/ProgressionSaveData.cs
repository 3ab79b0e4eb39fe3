namespace MORV.Shared;

public enum ProgressionType { None, XP, Level, ItemRank, HeroRank, PassivesUnlocked }

/// <summary>The progress of a hero, a skill or an item. Levels and ranks are zero-based, but shown starting with 1.</summary>
public sealed class ProgressionSaveData : IComparable<ProgressionSaveData>
{
    public int m_xp;
    public int m_level;

    /// <summary>The rank of an item. For a hero, this is a copy of <see cref="HeroRank"/> that gear slots, passives and talents check.</summary>
    public int m_stars;

    public HeroRankFlags m_heroRankFlags;
    public bool m_passivesUnlocked;

    public ProgressionSaveData() { }

    public ProgressionSaveData(ProgressionSaveData? other) => CopyFrom(other);

    public ProgressionSaveData(SerializedProgressionState? defaultState, SerializedProgressionState? overrideState = null)
    {
        if ((overrideState ?? defaultState) is not { } state)
            return;
        m_xp = state.m_xp;
        m_level = state.m_level;
        m_stars = state.m_itemRank;
        m_heroRankFlags = state.m_heroRankFlags;
        SetHeroRank(state.m_heroRank);
    }

    public ProgressionSaveData(int xp, int level, int itemRank, int heroRank)
    {
        m_xp = xp;
        m_level = level;
        m_stars = itemRank;
        SetHeroRank(heroRank);
    }

    public int LevelDisplay => m_level + 1;

    /// <summary>The number of purchased dice slots minus 1, so -1 if there are none.</summary>
    public int HeroRank => HeroRankDisplay - 1;

    public int HeroRankDisplay => BitOperations.PopCount((uint)m_heroRankFlags);

    public void CopyFrom(ProgressionSaveData? other)
    {
        other ??= new();
        m_xp = other.m_xp;
        m_level = other.m_level;
        m_stars = other.m_stars;
        m_heroRankFlags = other.m_heroRankFlags;
        m_passivesUnlocked = other.m_passivesUnlocked;
    }

    public int GetProgress(ProgressionType type) => type switch
    {
        ProgressionType.XP => m_xp,
        ProgressionType.Level => m_level,
        ProgressionType.ItemRank => m_stars,
        ProgressionType.HeroRank => HeroRank,
        _ => 0,
    };

    public int GetProgressDisplay(ProgressionType type) =>
        GetProgress(type) + (type is ProgressionType.Level or ProgressionType.ItemRank or ProgressionType.HeroRank ? 1 : 0);

    /// <summary>Sets a value without checking it against a cost table. The caller has to do that.</summary>
    public void SetProgress(ProgressionType type, int value)
    {
        switch (type)
        {
            case ProgressionType.XP: m_xp = value; break;
            case ProgressionType.Level: m_level = value; break;
            case ProgressionType.ItemRank: m_stars = value; break;
            case ProgressionType.HeroRank: SetHeroRank(value); break;
        }
    }

    /// <summary>Adds the lowest missing slots until the rank is reached. Never removes a slot.</summary>
    public void SetHeroRank(int rank)
    {
        for (var bit = 0; bit < HeroRankFlags_Extensions.RANK_COUNT && HeroRank < rank; bit++)
            m_heroRankFlags |= (HeroRankFlags)(1 << bit);
    }

    public bool IsSkillSlotUnlocked(int skill, int slot) =>
        (m_heroRankFlags & m_heroRankFlags.GetBitmaskForSkillSlot(skill, slot)) != 0;

    /// <summary>Counts up to the highest purchased slot of the skill, including any gaps below it.</summary>
    public int NumSlotsUnlocked(int skillIndex)
    {
        var count = HeroRankFlags_Extensions.SLOTS_PER_SKILL;
        while (count > 0 && !IsSkillSlotUnlocked(skillIndex, count - 1))
            count--;
        return count;
    }

    /// <summary>Repairs records that were edited by hand.</summary>
    public void RaiseNegativesToZero()
    {
        m_xp = Math.Max(m_xp, 0);
        m_level = Math.Max(m_level, 0);
        m_stars = Math.Max(m_stars, 0);
    }

    /// <summary>Compares by level, then by stars.</summary>
    public int CompareTo(ProgressionSaveData? other) =>
        other is null ? 1 : (m_level, m_stars).CompareTo((other.m_level, other.m_stars));

    public override string ToString() => $"XP={m_xp} Level={m_level} ItemRank={m_stars} HeroRank={HeroRank}";
}
