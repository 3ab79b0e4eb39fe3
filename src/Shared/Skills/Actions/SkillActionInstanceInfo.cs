using System.Diagnostics.CodeAnalysis;

namespace MORV.Shared;

/// <summary>
/// The context that actions run in: one use of a skill, an effect on a fighter, a talent. It holds what belongs to that
/// use, and is the only way for an action to change health, shields and initiative.
/// </summary>
public abstract partial class SkillActionInstanceInfo
{
    private readonly SkillActionInstanceInfoEventData m_eventData;
    private List<(SkillAction Action, object Data)>? m_actionData;
    private List<SkillAction>? m_activatedActions;

    /// <param name="combat">Null only for the talents of a hero on a screen, which never run.</param>
    protected SkillActionInstanceInfo(CombatInstance? combat, EventParticipant participant)
    {
        Combat = combat!;
        m_eventData = new SkillActionInstanceInfoEventData(this);
        Bind(participant);
    }

    public EventParticipant Participant { get; private set; }
    public CombatInstance Combat { get; set; }
    public GameSession Session => Combat.GameSession;
    public CombatSettings Settings => Combat.Settings;
    public SkillDamageRecord? DamageRecord { get; private set; }
    public SkillInstanceEventData? SkillInstanceData => Participant.GetDataByType<SkillInstanceEventData>();
    public ExecutingSkillEventData? ExecutingSkillData => Participant.GetDataByType<ExecutingSkillEventData>();

    /// <summary>The targets that the context was made with.</summary>
    public CombatTargetData? TargetData { get; private set; }

    /// <summary>The targets that actions work on now: an effect that answers a hit aims at the attacker for that while.</summary>
    public CombatTargetData? CurrentTargets => Participant.GetDataByType<CombatTargetData>();

    public CombatantInstance? Caster => CurrentTargets?.Caster;

    /// <summary>The value of the die whose basic face is being played, else 0.</summary>
    public int ActiveFaceValue =>
        CombatEquations.Round(Participant.GetDataByType<DieRollOutcomeSet>()?.GetValueForActiveOutcome() ?? 0);

    /// <summary>Every hit and heal of this context is critical.</summary>
    public bool ForcedCrit { get; set; }

    /// <summary>Damage beyond a killing blow is added to the record's surplus.</summary>
    public bool AllowSurplusAcculumlation { get; set; }

    /// <summary>Picks the entries of values by level; null means the first.</summary>
    public abstract ProgressionSaveData? Progress { get; }

    public abstract string LogIdentifier { get; }
    public abstract IReadOnlyList<int>? TemplateDescriptors { get; }

    /// <summary>The picture beside the amounts of damage and healing; 0 for none.</summary>
    public virtual int SourceIconTID => 0;

    /// <summary>Whether the action at that place of the owner's list has run.</summary>
    public abstract bool WasActionActivated(int index);

    public bool WasActionActivated(SkillAction action) => m_activatedActions?.Contains(action) ?? false;

    public void ActionActivated(SkillAction action)
    {
        if (!WasActionActivated(action))
            (m_activatedActions ??= []).Add(action);
    }

    public void SetActionData(SkillAction action, object data) => (m_actionData ??= new(1)).Insert(0, (action, data));

    public T? GetActionData<T>(SkillAction action) where T : class =>
        m_actionData?.FindIndex(action, static (entry, action) => entry.Action == action) is int index and >= 0
            ? m_actionData![index].Data as T
            : null;

    /// <summary>The target groups of an action in this context: the authored ones, unless the context has turned it.</summary>
    public virtual CombatTargetSelectionFlags GetActionTarget(SkillAction action) => action.ActionTarget;

    /// <summary>What damage from this context to that target counts as.</summary>
    public virtual DamageSourceType GetDamageSource(CombatantInstance? caster, CombatantInstance target) =>
        ActiveFaceValue >= 1 ? DamageSourceType.BasicFace : caster == target ? DamageSourceType.Self : DamageSourceType.Combatant;

    public virtual float GetDiceFaceAccuracyBoost(CombatantInstance? caster, SkillAction action) => 0;

    public virtual void Cleanup() => m_actionData?.Clear();

    public void Resisted(CombatantInstance? caster, CombatantInstance target) =>
        target.Visual?.FloatText(Settings.m_augmentResistedText);

    public void Dodged(CombatantInstance? caster, CombatantInstance target) => target.Visual?.FloatText(Settings.m_dodgedText);

    public void EmitBonusKillFloatText(CombatantInstance combatant, int bonus) =>
        combatant.Visual?.FloatText(Settings.m_bonusKillText, bonus);

    public virtual void EmitApplyShieldsFloatText(CombatantInstance? caster, CombatantInstance target, int amt) =>
        target.Visual?.FloatText(Settings.m_shieldIncreaseText, amt);

    public virtual void EmitApplyInitiativeFloatText(CombatantInstance? caster, CombatantInstance target, int amt) =>
        target.Visual?.FloatText(Settings.m_initiativeIncreaseText, amt);

    public virtual void EmitApplyHealFloatText(CombatantInstance? caster, CombatantInstance target, int amt, bool isCritical,
        int healSourceIconTID) =>
        target.Visual?.FloatText(isCritical ? Settings.m_criticalHealthIncreaseText : Settings.m_healthIncreaseText, amt,
            healSourceIconTID);

    public virtual void EmitAugmentAppliedFloatText(CombatantInstance target) { }

    public virtual void EmitAugmentRemovedFloatText(CombatantInstance from) { }

    public virtual void EmitCooldownClearedFloatText(CombatantInstance target) { }

    public virtual void EmitModifyStatFloatText(CombatantInstance target) { }

    public virtual void EmitSummonedFloatText(CombatantInstance called) { }

    /// <summary>Before a blow, whomever it hits.</summary>
    public virtual void EmitBlowFloatText() { }

    /// <summary>Begins a use with this participant; nothing of an earlier use stays.</summary>
    [MemberNotNull(nameof(Participant))]
    private protected void Bind(EventParticipant participant)
    {
        Participant = participant;
        DamageRecord = participant.GetDataByType<SkillDamageRecord>();
        TargetData = participant.GetDataByType<CombatTargetData>();
        ForcedCrit = false;
        AllowSurplusAcculumlation = true;
        m_activatedActions?.Clear();
        participant.RemoveDataByType<SkillActionInstanceInfoEventData>();
        participant.AddData(m_eventData);
    }
}

/// <summary>Lets rules that only see the participant find the context.</summary>
public sealed class SkillActionInstanceInfoEventData(SkillActionInstanceInfo instanceInfo) : EventData
{
    public SkillActionInstanceInfo InstanceInfo => instanceInfo;
}
