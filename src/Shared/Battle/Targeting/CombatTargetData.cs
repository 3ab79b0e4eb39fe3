using static MORV.Shared.CombatTargetSelector;

namespace MORV.Shared;

/// <summary>The caster and the targets of a skill. A fighter can be in several groups, and more than once in the same one.</summary>
public sealed class CombatTargetData : EventData
{
    private const int WORK_CAPACITY = 10;

    private static readonly List<CombatantInstance> sm_nobody = [];

    // Created when first needed, because most instances use only one group and not the work list.
    private List<CombatantInstance>? m_primary, m_secondary, m_diceTargets;
    private StatsContainer? m_casterStats;

    public CombatTargetData() { }

    public CombatTargetData(CombatantInstance? caster) => SetCaster(caster);

    public CombatTargetData(CombatantInstance? caster, StatsContainer? casterStats, CombatantInstance? primary)
    {
        Caster = caster;
        m_casterStats = casterStats;
        AddPrimary(primary);
    }

    /// <summary>Copies the caster with the same stats, and the targets into new lists.</summary>
    public CombatTargetData(CombatTargetData other) => CopyFrom(other);

    public CombatantInstance? Caster { get; set; }

    /// <summary>How many fighters the last <see cref="GetTargetsByFlags"/> has returned.</summary>
    public int TargetedCount { get; set; }

    /// <summary>A reusable work list. Clear it before use.</summary>
    public List<CombatantInstance> GetTargetsWork => field ??= new(WORK_CAPACITY);

    public int PrimaryTargetCount => Read(PrimaryTargets).Count;
    public int SecondaryTargetCount => Read(SecondaryTargets).Count;
    public int DiceTargetCount => Read(DiceTargets).Count;
    public int TotalTargetCount => PrimaryTargetCount + SecondaryTargetCount + DiceTargetCount;
    public bool HasPrimaryTargets => PrimaryTargetCount > 0;
    [PublicAPI] public bool HasSecondaryTargets => SecondaryTargetCount > 0;
    public bool HasDiceTargets => DiceTargetCount > 0;

    public override EventData Clone() => new CombatTargetData(this);

    /// <param name="other">If null, everything is cleared.</param>
    public void CopyFrom(CombatTargetData? other)
    {
        Caster = other?.Caster;
        m_casterStats = other?.m_casterStats;
        for (var group = PrimaryTargets; group <= DiceTargets; group++)
            SetTargets(other?.Read(group) ?? sm_nobody, group);
    }

    public void SetCaster(CombatantInstance? caster)
    {
        Caster = caster;
        m_casterStats = caster?.StatsContainer;
    }

    /// <summary>Resets everything so that the instance can be reused.</summary>
    public void Reset(CombatantInstance? caster)
    {
        SetCaster(caster);
        ClearTargets(deselect: false);
        TargetedCount = 0;
    }

    public void AddPrimary(CombatantInstance? fighter) => Add(PrimaryTargets, fighter);

    public void AddSecondary(CombatantInstance? fighter) => Add(SecondaryTargets, fighter);

    [PublicAPI]
    public void AddDiceTarget(CombatantInstance? fighter) => Add(DiceTargets, fighter);

    /// <summary>Makes this fighter the only target.</summary>
    public void SetTarget(CombatantInstance? fighter)
    {
        ClearTargets(deselect: false);
        AddPrimary(fighter);
    }

    public void SetTargets(List<CombatantInstance> fighters, CombatTargetSelector selector)
    {
        Find(selector)?.Clear();
        if (fighters.Count > 0)
            FindOrMake(selector)?.AddRange(fighters);
    }

    public void ClearPrimaryTargets() => m_primary?.Clear();

    [PublicAPI]
    public void ClearSecondaryTargets() => m_secondary?.Clear();

    [PublicAPI]
    public void ClearDiceTargets() => m_diceTargets?.Clear();

    /// <param name="deselect">Whether to remove the targets' reticles too.</param>
    public void ClearTargets(bool deselect)
    {
        for (var group = PrimaryTargets; group <= DiceTargets; group++)
        {
            if (deselect)
                Read(group).ForEach(static fighter => fighter.SetSelected(false, true));
            Find(group)?.Clear();
        }
    }

    [PublicAPI]
    public void ClearTargetsExcept(CombatantInstance fighter)
    {
        for (var group = PrimaryTargets; group <= DiceTargets; group++)
        {
            var wasThere = Read(group).Contains(fighter);
            Find(group)?.Clear();
            if (wasThere)
                Add(group, fighter);
        }
    }

    /// <summary>Returns the caster, or the first fighter in a group.</summary>
    public CombatantInstance? GetTarget(CombatTargetSelector selector) =>
        selector == CombatTargetSelector.Caster ? Caster : Read(selector) is [var first, ..] ? first : null;

    public StatsContainer? GetTargetStats(CombatTargetSelector selector) =>
        selector == CombatTargetSelector.Caster ? m_casterStats : GetTarget(selector)?.StatsContainer;

    /// <summary>Fills the list with the caster, then the primary, secondary and dice targets. A missing caster is counted but not added.</summary>
    public void GetTargetsByFlags(CombatTargetSelectionFlags flags, List<CombatantInstance> fighters)
    {
        fighters.Clear();
        if (Caster is not null && flags.ContainsSelector(CombatTargetSelector.Caster))
            fighters.Add(Caster);
        for (var group = PrimaryTargets; group <= DiceTargets; group++)
        {
            if (flags.ContainsSelector(group))
                fighters.AddRange(Read(group));
        }
        TargetedCount = GetTargetsCount(flags);
    }

    /// <summary>Returns the fighters in these groups, using <see cref="GetTargetsWork"/>.</summary>
    public List<CombatantInstance> Gather(CombatTargetSelectionFlags flags)
    {
        GetTargetsByFlags(flags, GetTargetsWork);
        return GetTargetsWork;
    }

    /// <summary>Counts the fighters in these groups. The caster counts as one even if there is none.</summary>
    public int GetTargetsCount(CombatTargetSelectionFlags flags)
    {
        var count = flags.ContainsSelector(CombatTargetSelector.Caster) ? 1 : 0;
        for (var group = PrimaryTargets; group <= DiceTargets; group++)
        {
            if (flags.ContainsSelector(group))
                count += Read(group).Count;
        }
        return count;
    }

    [PublicAPI]
    public int CountMatchingTargets(CombatTargetSelectionFlags flags) =>
        GetTargetsCount(Caster is null ? flags & ~CombatTargetSelectionFlags.Caster : flags);

    public bool TargetsContainsCombatant(CombatTargetSelectionFlags flags, CombatantInstance? fighter)
    {
        for (var group = PrimaryTargets; group <= DiceTargets; group++)
        {
            if (flags.ContainsSelector(group) && IsTargeted(group, fighter))
                return true;
        }
        return flags.ContainsSelector(CombatTargetSelector.Caster) && fighter == Caster;
    }

    /// <summary>Whether a fighter is in a group of targets. Always false for the caster's group.</summary>
    public bool IsTargeted(CombatTargetSelector selector, CombatantInstance? fighter) =>
        fighter is not null && Read(selector).Contains(fighter);

    [PublicAPI]
    public bool TargetIsAlive() =>
        CombatHelpers.IsTeamAlive(Read(PrimaryTargets))
        || CombatHelpers.IsTeamAlive(Read(SecondaryTargets))
        || CombatHelpers.IsTeamAlive(Read(DiceTargets));

    private void Add(CombatTargetSelector group, CombatantInstance? fighter)
    {
        if (fighter is not null)
            FindOrMake(group)!.Add(fighter);
    }

    private List<CombatantInstance> Read(CombatTargetSelector group) => Find(group) ?? sm_nobody;

    private List<CombatantInstance>? Find(CombatTargetSelector group) => group switch
    {
        PrimaryTargets => m_primary,
        SecondaryTargets => m_secondary,
        DiceTargets => m_diceTargets,
        _ => null,
    };

    private List<CombatantInstance>? FindOrMake(CombatTargetSelector group) => group switch
    {
        PrimaryTargets => m_primary ??= [],
        SecondaryTargets => m_secondary ??= [],
        DiceTargets => m_diceTargets ??= [],
        _ => null,
    };
}
