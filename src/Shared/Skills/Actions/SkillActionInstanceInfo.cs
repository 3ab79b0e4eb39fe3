using System.Diagnostics.CodeAnalysis;

namespace MORV.Shared;

/// <summary>
/// The context in which actions are executed: a single use of a skill, an augment on a fighter, or a talent. It contains all data of that
/// use. Actions must only change health, shields and initiative through this class.
/// </summary>
public abstract partial class SkillActionInstanceInfo
{
    private readonly SkillActionInstanceInfoEventData m_eventData;
    private List<(SkillAction Action, object Data)>? m_actionData;
    private List<SkillAction>? m_activatedActions;

    /// <param name="combat">Only null for the talents of a hero on a screen, which are never executed.</param>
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
    [PublicAPI] public SkillInstanceEventData? SkillInstanceData => Participant.GetDataByType<SkillInstanceEventData>();
    [PublicAPI] public ExecutingSkillEventData? ExecutingSkillData => Participant.GetDataByType<ExecutingSkillEventData>();

    /// <summary>The context's original targets.</summary>
    public CombatTargetData? TargetData { get; private set; }

    /// <summary>
    /// The targets for the current actions. They differ from the original ones while an augment reacts to a hit, because it then targets
    /// the attacker.
    /// </summary>
    public CombatTargetData? CurrentTargets => Participant.GetDataByType<CombatTargetData>();

    public CombatantInstance? Caster => CurrentTargets?.Caster;

    /// <summary>The value of the die whose basic face is being executed, otherwise 0.</summary>
    public int ActiveFaceValue =>
        CombatEquations.Round(Participant.GetDataByType<DieRollOutcomeSet>()?.GetValueForActiveOutcome() ?? 0);

    /// <summary>Whether all hits and heals in this context are critical.</summary>
    public bool ForcedCrit { get; set; }

    /// <summary>Whether the excess damage of a killing blow is added to the record's surplus.</summary>
    public bool AllowSurplusAcculumlation { get; set; }

    /// <summary>The progress that determines which values of a list by level are used. If null, the first ones are.</summary>
    public abstract ProgressionSaveData? Progress { get; }

    public abstract string LogIdentifier { get; }
    [PublicAPI] public abstract IReadOnlyList<int>? TemplateDescriptors { get; }

    /// <summary>The icon next to the numbers for damage and healing; 0 for none.</summary>
    public virtual int SourceIconTID => 0;

    /// <summary>Whether the action with this index in the owner's list has been executed.</summary>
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

    /// <summary>Returns the targets of an action, which the context can override.</summary>
    public virtual CombatTargetSelectionFlags GetActionTarget(SkillAction action) => action.ActionTarget;

    /// <summary>Returns the source to record for damage from this context to a target.</summary>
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

    [PublicAPI]
    public virtual void EmitAugmentAppliedFloatText(CombatantInstance target) { }

    public virtual void EmitAugmentRemovedFloatText(CombatantInstance from) { }

    public virtual void EmitCooldownClearedFloatText(CombatantInstance target) { }

    [PublicAPI]
    public virtual void EmitModifyStatFloatText(CombatantInstance target) { }

    public virtual void EmitSummonedFloatText(CombatantInstance called) { }

    /// <summary>Called once before the first hit of an action.</summary>
    public virtual void EmitBlowFloatText() { }

    /// <summary>Starts a new use with a participant, and clears all data of the previous one.</summary>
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

/// <summary>Gives rules access to the context, because they only receive the participant.</summary>
public sealed class SkillActionInstanceInfoEventData(SkillActionInstanceInfo instanceInfo) : EventData
{
    public SkillActionInstanceInfo InstanceInfo => instanceInfo;
}
