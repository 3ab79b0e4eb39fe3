using StepResult = MORV.Shared.SkillSequenceStep.StepResult;

namespace MORV.Shared;

/// <summary>
/// Plays one use of a skill over time: the sequence's steps and the timed actions in parallel, then the dice, then the actions for the end.
/// In a simulation the clock jumps from action to action, but the order of the actions and the random draws stay the same.
/// </summary>
public sealed class SkillSequenceStepPlayer : SkillActionInstanceInfo
{
    private const float BEFORE_START = -1;
    private const float IDLE_STEP = 0.1f;
    private const int MAX_CALLS = 1000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SkillSequenceStepPlayer));

    private readonly SkillSequenceInstance m_sequenceInstance = new();
    private readonly SkillSequenceInstance m_diceSequenceInstance = new();
    private readonly SkillActionList m_allActions = [];
    private readonly List<SkillAction> m_atEndActions = [];
    private readonly List<(int SourceTID, SkillActionList Actions)> m_addedLists = [];
    private readonly Comparison<SkillAction> m_byTime;
    private Dictionary<SkillSequenceStep, object>? m_stepData;
    private Dictionary<SkillAction, (CombatTargetSelectionFlags Targets, float Time)>? m_overrides;
    private float m_executionLength;

    private SkillSequenceStepPlayer(CombatInstance combat, EventParticipant participant) : base(combat, participant) =>
        m_byTime = (left, right) => TimeOf(left).CompareTo(TimeOf(right));

    public SkillInstance? SpawningSkill { get; private set; }
    public SkillTemplate? SpawningSkillTemplate => SpawningSkill?.Template;

    /// <summary>All queued actions, list by list: first a list's timed actions, then those that run at the end.</summary>
    public IReadOnlyList<SkillAction> Actions => m_allActions;

    /// <summary>Whether nobody watches this use, so that purely visual steps are skipped.</summary>
    public bool IsSimulated { get; private set; }

    /// <summary>Seconds of battle time since the use began.</summary>
    public float CurrExecutionTime { get; private set; }

    /// <summary>The execution time before the last call of <see cref="Execute"/> that advanced the clock.</summary>
    public float PrevExecutionTime { get; private set; }

    public override ProgressionSaveData? Progress => SpawningSkill?.SaveData?.Progress;
    public override string LogIdentifier => SpawningSkillTemplate?.DebugName ?? "";
    public override IReadOnlyList<int>? TemplateDescriptors => SpawningSkillTemplate?.DescriptorTIDs;

    /// <summary>PERF: players are pooled by their battle, so one that has been cleaned up must not be used any more.</summary>
    internal static SkillSequenceStepPlayer Start(CombatInstance combat, EventParticipant participant, SkillInstance? skill,
        int sequenceTID)
    {
        if (combat.SequencePlayerPool.TryPop(out var player))
            player.Bind(participant);
        else
            player = new SkillSequenceStepPlayer(combat, participant);

        player.SpawningSkill = skill;
        player.IsSimulated = combat.IsSimulation;
        player.PrevExecutionTime = BEFORE_START;
        player.CurrExecutionTime = BEFORE_START;
        player.m_executionLength = BEFORE_START;
        player.AddSkillActions(skill?.Actions, 0);
        player.Load(player.m_sequenceInstance, sequenceTID);
        player.Load(player.m_diceSequenceInstance, combat.Settings.m_triggerBasicFacesSequenceTID);
        return player;
    }

    public bool Plays(SkillSequenceStep step) => !IsSimulated || step.ShouldSimulate;

    /// <param name="addedFromTID">The id of the die face that adds the actions, or 0.</param>
    public void AddSkillActions(SkillActionList? actions, int addedFromTID)
    {
        if (actions == null)
            return;

        foreach (var action in actions)
        {
            if (action.ExecuteTiming != SkillAction.ActionExecuteTiming.ExecuteAtTime)
                continue;
            m_allActions.Add(action);
            action.Init(this);
            m_executionLength = Math.Max(m_executionLength, TimeOf(action));
        }
        foreach (var action in actions)
        {
            if (action.ExecuteTiming != SkillAction.ActionExecuteTiming.AtEnd)
                continue;
            m_allActions.Add(action);
            m_atEndActions.Add(action);
            action.Init(this);
        }

        // Deliberately not a stable sort: recorded battles depend on the order that it gives to actions with equal times.
        m_atEndActions.Sort(m_byTime);
        if (addedFromTID != 0)
            m_addedLists.Add((addedFromTID, actions));
    }

    /// <summary>Gives an action other targets for the rest of this use. A timed action also moves to the current time.</summary>
    public void OverrideTargets(SkillAction action, CombatTargetSelectionFlags targets)
    {
        var isTimed = action.ExecuteTiming == SkillAction.ActionExecuteTiming.ExecuteAtTime;
        (m_overrides ??= [])[action] = (
            targets == CombatTargetSelectionFlags.None ? action.ActionTarget : targets,
            isTimed && CurrExecutionTime > 0 ? CurrExecutionTime : action.ExecuteAtTime);
    }

    /// <summary>Advances the clock by one step. Must not be called again after it has returned Succeeded.</summary>
    public StepResult Execute()
    {
        if (!IsSimulated && Combat.Stage?.DeltaTime is not > 0)
            return StepResult.InProgress;

        PrevExecutionTime = CurrExecutionTime;
        CurrExecutionTime = PrevExecutionTime < 0 ? 0 : IsSimulated ? NextActionTime() : PrevExecutionTime + Combat.Stage!.DeltaTime;
        ExecuteActions(PrevExecutionTime);
        if (Advance(m_sequenceInstance) || CurrExecutionTime < m_executionLength || Advance(m_diceSequenceInstance))
            return StepResult.InProgress;

        ExecuteAtEndActions();
        Combat.Log?.Invoke("SkillSequenceStepPlayer Completed");
        return StepResult.Succeeded;
    }

    /// <summary>Plays the rest at once and without visuals, even if the battle is on screen or paused.</summary>
    public void ExecuteToEnd()
    {
        IsSimulated = true;
        for (var calls = 0; calls < MAX_CALLS; calls++)
        {
            if (Execute() != StepResult.InProgress)
                return;
        }
        sm_log.Error($"The sequence of '{LogIdentifier}' has not ended after {MAX_CALLS} steps");
    }

    /// <summary>Undoes the changes that this use has made to the fighters.</summary>
    public void Invert()
    {
        m_sequenceInstance.StepList?.Invert(this);
        m_diceSequenceInstance.StepList?.Invert(this);
        foreach (var action in m_allActions)
            action.Invert(this);
    }

    public override void Cleanup()
    {
        m_sequenceInstance.StepList?.CleanUp(this);
        m_diceSequenceInstance.StepList?.CleanUp(this);
        foreach (var action in m_allActions)
            action.CleanUp(this);
        base.Cleanup();

        m_sequenceInstance.Start(null);
        m_diceSequenceInstance.Start(null);
        m_allActions.Clear();
        m_atEndActions.Clear();
        m_addedLists.Clear();
        m_stepData?.Clear();
        m_overrides?.Clear();
        if (!Combat.SequencePlayerPool.Contains(this))
            Combat.SequencePlayerPool.Push(this);
    }

    public void SetStepData(SkillSequenceStep step, object data) => (m_stepData ??= [])[step] = data;

    public T? GetStepData<T>(SkillSequenceStep step) where T : class => m_stepData?.GetValueOrDefault(step) as T;

    public void SetRollOutcomes(DieRollOutcomeSet outcomes)
    {
        Participant.RemoveDataByType<DieRollOutcomeSet>();
        Participant.AddData(outcomes);
    }

    /// <summary>Returns the id of the die face that added the action, or 0.</summary>
    public int GetAddedFrom(SkillAction action)
    {
        foreach (var (sourceTID, actions) in m_addedLists)
        {
            if (actions.Contains(action))
                return sourceTID;
        }
        return 0;
    }

    public override bool WasActionActivated(int index) =>
        index >= 0 && index < m_allActions.Count && WasActionActivated(m_allActions[index]);

    public override CombatTargetSelectionFlags GetActionTarget(SkillAction action) =>
        m_overrides != null && m_overrides.TryGetValue(action, out var changed) ? changed.Targets : action.ActionTarget;

    public override float GetDiceFaceAccuracyBoost(CombatantInstance? caster, SkillAction action)
    {
        var faceTID = GetAddedFrom(action);
        if (faceTID == 0 || caster?.StatsContainer is not { } stats || Participant.GetDataByType<DieRollOutcomeSet>() is not { } roll)
            return 0;
        return Math.Max(0, Settings.GetAccuracyBoostForFaceCount(roll.GetCountWithFace(faceTID))) * stats.Accuracy;
    }

    private void Load(SkillSequenceInstance sequence, int sequenceTID)
    {
        sequence.Start(Session.Loader.LoadAsset<SkillSequenceTemplate>(sequenceTID));
        sequence.StepList?.Init(this);
    }

    /// <summary>Executes the steps that are due.</summary>
    /// <returns>Whether the sequence is still in progress.</returns>
    private bool Advance(SkillSequenceInstance sequence) => sequence.StepList?.Execute(this, sequence) == StepResult.InProgress;

    private float TimeOf(SkillAction action) =>
        m_overrides != null && m_overrides.TryGetValue(action, out var changed) ? changed.Time : action.ExecuteAtTime;

    /// <summary>Returns the time of the next pending action, or a slightly later time if there is none.</summary>
    private float NextActionTime()
    {
        var next = float.MaxValue;
        foreach (var action in m_allActions)
        {
            var time = TimeOf(action);
            if (action.ExecuteTiming == SkillAction.ActionExecuteTiming.ExecuteAtTime && time > CurrExecutionTime)
                next = Math.Min(next, time);
        }
        return next < float.MaxValue ? next : CurrExecutionTime + IDLE_STEP;
    }

    /// <summary>Runs the timed actions that have become due since <paramref name="previous"/>.</summary>
    private void ExecuteActions(float previous)
    {
        if (previous >= m_executionLength)
            return;

        using var timed = PooledList<SkillAction>.Rent();
        foreach (var action in m_allActions)
        {
            if (action.ExecuteTiming == SkillAction.ActionExecuteTiming.ExecuteAtTime)
                timed.Items.Add(action);
        }
        timed.Items.Sort(m_byTime);

        foreach (var action in timed.Items)
        {
            var time = TimeOf(action);
            if (previous < time && time <= CurrExecutionTime)
                Run(action);
        }
    }

    /// <summary>Actions that are added meanwhile run in a further round, because sorting them in would run an earlier action twice.</summary>
    private void ExecuteAtEndActions()
    {
        while (m_atEndActions.Count > 0)
        {
            using var due = PooledList<SkillAction>.CopyOf(m_atEndActions);
            m_atEndActions.Clear();
            foreach (var action in due)
                Run(action);
        }
    }

    private void Run(SkillAction action)
    {
        if (!action.CheckShouldExecute(this))
            return;
        Combat.Log?.Invoke($"Action: {action.GetType()}");
        action.Execute(this);
        ActionActivated(action);
    }
}
