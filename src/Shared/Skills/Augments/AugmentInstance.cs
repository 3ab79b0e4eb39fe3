namespace MORV.Shared;

/// <summary>
/// An augment on a fighter, and the context for its actions. The caster is the fighter who has applied it, and the primary target is its
/// holder.
/// </summary>
public sealed class AugmentInstance : SkillActionInstanceInfo
{
    private int m_remainingDuration;

    public AugmentInstance(CombatInstance combat, EventParticipant participant, AugmentTemplate template, int turnCount)
        : base(combat, participant)
    {
        Template = template;
        CasterCombatant = TargetData?.Caster;
        TargetCombatant = TargetData?.GetTarget(CombatTargetSelector.PrimaryTargets);
        m_remainingDuration = turnCount;
        participant.RemoveDataByType<AugmentInstanceEventData>();
        participant.AddData(new AugmentInstanceEventData(this));

        foreach (var group in template.AugmentActions)
            group.InitializeActions(this);
    }

    /// <summary>Creates a copy on another fighter, with the same caster and the same remaining duration.</summary>
    public AugmentInstance(AugmentInstance source, CombatantInstance newTarget)
        : this(source.Combat, source.ParticipantFor(newTarget), source.Template, source.m_remainingDuration) { }

    public event Action? OnDurationChanged;

    public AugmentTemplate Template { get; }
    public CombatantInstance? CasterCombatant { get; }
    public CombatantInstance? TargetCombatant { get; }
    public int AugmentTID => Template.TID;
    public AugmentTemplate.StackRuleType StackRule => Template.StackRule;

    /// <summary>
    /// Set until the augments of the active fighter have been counted down at the end of the turn, or at the latest until the next turn begins.
    /// Until then, the augment neither counts down nor executes its actions for turns.
    /// </summary>
    public bool NewFlag { get; private set; } = true;

    /// <summary>The remaining turns or charges. Code that reduces this below 1 must also remove the augment.</summary>
    public int RemainingDuration
    {
        get => m_remainingDuration;
        set
        {
            if (value == m_remainingDuration)
                return;
            m_remainingDuration = value;
            OnDurationChanged?.Invoke();
        }
    }

    /// <summary>Whether the augment is being removed from its holder, or has been removed already.</summary>
    internal bool IsLeaving { get; set; }

    public override ProgressionSaveData? Progress => null;
    public override string LogIdentifier => Template.DebugName;
    public override IReadOnlyList<int> TemplateDescriptors => Template.Descriptors;
    public override int SourceIconTID => Template.Appearance?.SpriteTID ?? 0;

    public override bool WasActionActivated(int index) => false;

    public override DamageSourceType GetDamageSource(CombatantInstance? caster, CombatantInstance target) =>
        DamageSourceType.Augment;

    public void ExecuteOnApplyActions() => Run(AugmentMoment.Apply);

    public void InvertOnApplyActions()
    {
        // If the augment ends while it is reacting to a hit, the current target is the attacker. The changes must be reverted on the holder, though.
        using var scope = new TargetScope(Participant, TargetData);
        foreach (var group in Template.AugmentActions)
        {
            if (group.Moment == AugmentMoment.Apply)
                group.InvertActions(this);
        }
    }

    public void ExecuteOnRemoveActions() => Run(AugmentMoment.Remove, TargetData);

    /// <returns>Whether any such actions were executed.</returns>
    public bool ExecuteOnExecuteActions(bool bypassNewCheck) => (bypassNewCheck || !NewFlag) && Run(AugmentMoment.TurnStart);

    /// <returns>Whether any such actions were executed.</returns>
    public bool ExecuteOnTurnEndActions(bool bypassNewCheck) => (bypassNewCheck || !NewFlag) && Run(AugmentMoment.TurnEnd);

    public void ExecuteDamageReceviedPostSkillActions(CombatTargetData targets) => Run(AugmentMoment.PostSkill, targets);

    public void ExecuteOnDamageReceviedActions(CombatTargetData targets) => Run(AugmentMoment.DamageReceived, targets);

    [PublicAPI]
    public void ExecuteOnDamageOrDeathAugmentAction(CombatTargetData targets) => Run(AugmentMoment.DamageOrDeath, targets);

    public override void Cleanup()
    {
        base.Cleanup();
        foreach (var group in Template.AugmentActions)
            group.CleanUpActions(this);
    }

    public void ClearNewFlag() => NewFlag = false;

    public void DecrementTurnCount(AugmentTemplate.EvaluationTime evalTime)
    {
        if (NewFlag || evalTime != Template.EvalTime)
            return;

        Combat.ActivateTriggers<AugmentTickTrigger>(Combat.ActiveCombatant, this);
        RemainingDuration--;
    }

    public void OverrideRemainingDuration(int duration) => RemainingDuration = duration;

    public void UpdateDuration(int change) => RemainingDuration += change;

    public void Discharge() => RemainingDuration--;

    public void EmitAppliedFloatText(CombatantInstance target) =>
        target.FloatName(Settings.m_augmentAppliedText, Template.Appearance);

    public Dictionary<string, object> GetArgDict() => Template.GetArgDict(Session, progress: null, this);

    private bool Run(AugmentMoment moment, CombatTargetData? targets)
    {
        using var scope = new TargetScope(Participant, targets);
        return Run(moment);
    }

    private bool Run(AugmentMoment moment)
    {
        var ran = false;
        foreach (var group in Template.AugmentActions)
        {
            if (group.Moment != moment)
                continue;
            ran = true;
            group.ExecuteActions(this);
        }
        return ran;
    }

    private EventParticipant ParticipantFor(CombatantInstance holder)
    {
        var participant = Participant.Clone();
        participant.RemoveDataByType<DieRollOutcomeSet>();
        participant.RemoveDataByType<CombatTargetData>();
        participant.RemoveDataByType<SkillDamageRecord>();
        participant.AddData(new CombatTargetData(CasterCombatant, TargetData?.GetTargetStats(CombatTargetSelector.Caster), holder));
        participant.AddData(new SkillDamageRecord());
        return participant;
    }

    /// <summary>Replaces the targets of a participant until it is disposed.</summary>
    private readonly struct TargetScope : IDisposable
    {
        private readonly EventParticipant m_participant;
        private readonly CombatTargetData? m_before;

        public TargetScope(EventParticipant participant, CombatTargetData? targets)
        {
            m_participant = participant;
            var before = participant.GetDataByType<CombatTargetData>();
            if (before == null || targets == null || before == targets)
                return;
            m_before = before;
            Put(targets);
        }

        public void Dispose()
        {
            if (m_before != null)
                Put(m_before);
        }

        private void Put(CombatTargetData targets)
        {
            m_participant.RemoveDataByType<CombatTargetData>();
            m_participant.AddData(targets);
        }
    }
}

/// <summary>Gives rules access to the augment, because they only receive the participant.</summary>
public sealed class AugmentInstanceEventData(AugmentInstance augment) : EventData
{
    public AugmentInstance Augment => augment;
}
