namespace MORV.Shared;

/// <summary>The fighter who is affected by the trigger of a talent, or the talent's owner if there is none.</summary>
public sealed class TalentTriggerSourceData(CombatantInstance source) : EventData
{
    public CombatantInstance Source { get; set; } = source;
}

/// <summary>A fighter's talent, with its remaining uses.</summary>
public sealed class TalentInstance(TalentTemplate template, CombatantInstance owner)
    : SkillActionInstanceInfo(
        owner.Combat, new EventParticipant(owner.GameSession, new CombatTargetData(owner), new SkillDamageRecord()))
{
    private readonly TalentTriggerSourceData m_source = new(owner);

    public CombatantInstance Owner { get; } = owner;
    public TalentTemplate Template { get; } = template;
    public int CombatUsageLeft { get; private set; } = template.m_usesPerBattle;
    public int TurnUsage { get; private set; }

    /// <summary>The turn of the battle in which the talent first had an effect, or null if it hasn't had any.</summary>
    public int? FirstUse { get; private set; }

    public bool HasLimitedUses => Template.m_usesPerBattle > 0;

    /// <summary>Always empty, because talents have no level of their own.</summary>
    public override ProgressionSaveData Progress { get; } = new();

    public override string LogIdentifier => Template.name;
    public override IReadOnlyList<int> TemplateDescriptors => Template.DescriptorTIDs;
    public override int SourceIconTID => Template.Appearance?.SpriteTID ?? 0;

    public bool ExecuteTalent(CombatantInstance? optionalPrimary, SkillActionInstanceInfo? optionalContext)
    {
        var usedUp = (Template.m_usesPerTurn > 0 && TurnUsage >= Template.m_usesPerTurn)
            || (HasLimitedUses && CombatUsageLeft < 1);
        if (usedUp || Template.m_talentBehavior is not { } behavior)
            return false;

        m_source.Source = optionalPrimary ?? Owner;

        // Makes the hit or augment that fired the talent available to its trigger and actions.
        using var source = new EventDataScope(Participant, m_source);
        using var hit = new EventDataScope(Participant, optionalContext?.Participant.GetDataByType<SingleHitDamageData>());
        using var effect = new EventDataScope(Participant, optionalContext?.Participant.GetDataByType<AugmentInstanceEventData>());
        return behavior.ExecuteTalent(this, optionalPrimary, optionalContext);
    }

    public void LogUse()
    {
        CombatUsageLeft = Math.Max(CombatUsageLeft - 1, 0);
        TurnUsage++;
        FirstUse ??= Combat.CurrentTurn;
    }

    public void ResetTurnUsage()
    {
        if (Owner.Combat?.ActiveCombatant == Owner)
            TurnUsage = 0;
    }

    /// <summary>Lets a talent that acts when a wave begins do so again, even if its owner hasn't had a turn since the last one.</summary>
    internal void OnWaveStarted() => TurnUsage = 0;

    public override bool WasActionActivated(int index) =>
        Template.Actions?.ElementAtOrDefault(index) is { } action && WasActionActivated(action);

    public override void EmitApplyShieldsFloatText(CombatantInstance? caster, CombatantInstance target, int amt) =>
        target.Visual?.FloatText(Settings.m_shieldIncreaseText, amt, SourceIconTID);

    public override void EmitApplyInitiativeFloatText(CombatantInstance? caster, CombatantInstance target, int amt) =>
        target.Visual?.FloatText(Settings.m_initiativeIncreaseText, amt, SourceIconTID);

    public override void EmitApplyHealFloatText(
        CombatantInstance? caster, CombatantInstance target, int amt, bool isCritical, int healSourceIconTID) =>
        base.EmitApplyHealFloatText(caster, target, amt, isCritical, SourceIconTID);

    public override void EmitCooldownClearedFloatText(CombatantInstance target) => FloatName(target);

    public override void EmitAugmentAppliedFloatText(CombatantInstance target) => FloatName(target);

    public override void EmitAugmentRemovedFloatText(CombatantInstance from) => FloatName(from);

    public override void EmitModifyStatFloatText(CombatantInstance target) => FloatName(target);

    public override void EmitSummonedFloatText(CombatantInstance called) => FloatName(called);

    public override void EmitBlowFloatText() => FloatName(Owner);

    private void FloatName(CombatantInstance target) => target.FloatName(Settings.m_skillText, Template.Appearance);
}
