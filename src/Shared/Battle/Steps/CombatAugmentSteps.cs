namespace MORV.Shared;

/// <summary>Processes the augments that the active fighter had at the start of the step, one per update, so that each can be seen.</summary>
public abstract class CombatAugmentStep(CombatInstance combat) : CombatStep(combat)
{
    private readonly List<AugmentInstance> m_augments = [];
    private int m_updatingAugmentIndex;

    public bool Complete => m_updatingAugmentIndex >= m_augments.Count;

    public override void Initialize()
    {
        m_augments.Clear();
        if (Combat.ActiveCombatant is { } fighter)
            m_augments.AddRange(fighter.Augments);
        m_updatingAugmentIndex = 0;
    }

    public override void Update()
    {
        if (Complete)
            return;
        Visit(m_augments[m_updatingAugmentIndex++]);
        if (Complete)
            Combat.CheckForDeadCombatants();
    }

    protected abstract void Visit(AugmentInstance augment);
}

/// <summary>Lets the augments act at the start of the turn.</summary>
public sealed class CombatStepExecuteAugments(CombatInstance combat) : CombatAugmentStep(combat)
{
    protected override void Visit(AugmentInstance augment)
    {
        if (augment.ExecuteOnExecuteActions(false))
            Combat.ActivateTriggers<AugmentExecuteTrigger>(Combat.ActiveCombatant, augment);
    }
}

/// <summary>Lets the augments act at the end of the turn.</summary>
public sealed class CombatStepExecuteOnTurnEndAugments(CombatInstance combat) : CombatAugmentStep(combat)
{
    protected override void Visit(AugmentInstance augment)
    {
        if (augment.ExecuteOnTurnEndActions(false))
            Combat.ActivateTriggers<AugmentExecuteTrigger>(Combat.ActiveCombatant, augment);
    }
}

/// <summary>Counts down the augments that are due at this point of the turn, and ends those that have expired.</summary>
public sealed class CombatStepDecrementAugments(CombatInstance combat) : CombatAugmentStep(combat)
{
    private AugmentTemplate.EvaluationTime m_evalTime;

    public void Initialize(AugmentTemplate.EvaluationTime evalTime)
    {
        m_evalTime = evalTime;
        Initialize();
    }

    protected override void Visit(AugmentInstance augment)
    {
        augment.DecrementTurnCount(m_evalTime);
        if (augment.RemainingDuration < 1)
            Combat.ActiveCombatant?.RemoveAugment(augment, playRemoveSequence: true, null);
    }
}
