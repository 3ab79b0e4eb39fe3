namespace MORV.Shared;

/// <summary>The data that an equation can use.</summary>
public readonly record struct EquationInput(GameSession Session, SkillAction? Action, CombatantInstance? Caster,
    CombatantInstance? Target, SkillActionInstanceInfo? Context, ProgressionSaveData? Progress)
{
    public CombatSettings Settings => Session.CombatSettings;

    /// <summary>The value of the caster's stat on which the action depends.</summary>
    public float ScalingStat => Action is ScaledSkillAction scaled ? TargetingUtils.GetStatValue(Caster, scaled.StatTID) : 0;

    /// <summary>The fraction of that stat that the action uses.</summary>
    public float Scalar => Action is ScaledSkillAction scaled ? scaled.GetScalar(Progress) / 100 : 0;

    public T? Find<T>() where T : EventData => Context?.Participant.GetDataByType<T>();

    public int Count(CountedEffects effects) => effects switch
    {
        CountedEffects.Buffs => OnTarget(Settings.m_buffDescriptorTID),
        CountedEffects.Debuffs => OnTarget(Settings.m_debuffDescriptorTID),
        CountedEffects.Poisons => OnTarget(Settings.m_poisonDescriptorTID),
        CountedEffects.Bombs => OnTarget(Settings.m_bombDescriptorTID),
        CountedEffects.RemovedBuffs => Find<RemovedAugmentRecord>()?.GetCount(Settings.m_buffDescriptorTID) ?? 0,
        _ => Find<RemovedAugmentRecord>()?.GetCount(Settings.m_debuffDescriptorTID) ?? 0,
    };

    private int OnTarget(int descriptorTID) => Target?.CountAugmentsOfType(descriptorTID) ?? 0;
}

/// <summary>The augments that an equation can count: those on the target, or those that this use has removed from any fighter.</summary>
public enum CountedEffects { Buffs, Debuffs, Poisons, Bombs, RemovedBuffs, RemovedDebuffs }
