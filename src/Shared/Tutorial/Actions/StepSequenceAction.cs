using System.Globalization;

namespace MORV.Shared;

/// <summary>Runs steps one after another. If one of them fails, the whole sequence fails.</summary>
public class StepSequenceAction : StatefulAction
{
    /// <summary>The most seconds that a single frame counts towards <see cref="ActionSequenceData.CanStartFailTime"/>.</summary>
    public const float MAX_FRAME_TIME = 0.033333335f;

    private const float NOT_COUNTING = -1;

    private readonly string m_name = "";
    private readonly StepList? m_steps;

    [NonSerialized] private ActionResult m_result;
    [NonSerialized] private int m_nextStep;
    [NonSerialized] private BaseStep? m_currentStep;
    [NonSerialized] private float m_canStartTime = NOT_COUNTING;

    /// <summary>Raised when a step has ended, with the sequence's name, the step's name and whether it succeeded.</summary>
    public event Action<string, string, bool>? OnProgress;

    public StepList? Steps => m_steps;

    public override bool StartAction(EventParticipant participant)
    {
        ResetSequence(participant);
        return true;
    }

    public override ActionResult CheckResult(EventParticipant participant)
    {
        if (m_result == ActionResult.InProgress)
            UpdateStepSequence(participant);
        return m_result;
    }

    public override void CleanUp(EventParticipant participant) => ResetSequence(participant);

    public virtual void Fail(EventParticipant participant)
    {
        LogProgressAnalytic(participant, success: false);
        ResetSequence(participant);
        m_result = ActionResult.Failed;
    }

    public void ResetSequence(EventParticipant participant)
    {
        m_currentStep?.StepActions.CleanUp(participant);
        m_currentStep = null;
        m_result = ActionResult.InProgress;
        m_nextStep = 0;
        m_canStartTime = NOT_COUNTING;
    }

    /// <summary>Runs as many steps as can be completed in this frame.</summary>
    private void UpdateStepSequence(EventParticipant participant)
    {
        while (m_steps is not null && m_result == ActionResult.InProgress)
        {
            while (m_currentStep is null && m_nextStep < m_steps.Count)
                m_currentStep = m_steps[m_nextStep++];
            if (m_currentStep is null)
            {
                m_result = ActionResult.Succeeded;
                return;
            }

            var actions = m_currentStep.StepActions;
            if (!actions.IsStarted && !TryStart(actions, participant))
                return;
            switch (actions.CheckResult(participant))
            {
                case ActionResult.InProgress:
                    return;
                case ActionResult.Failed:
                    Fail(participant);
                    return;
            }
            LogProgressAnalytic(participant, success: true);
            actions.CleanUp(participant);
            m_currentStep = null;
        }
    }

    /// <returns>False if the step has to wait, or if it has failed the sequence.</returns>
    private bool TryStart(StatefulActionList actions, EventParticipant participant)
    {
        if (!actions.CanStart(participant, out var reason))
        {
            WaitForStart(participant, reason);
            return false;
        }
        m_canStartTime = NOT_COUNTING;
        if (actions.Start(participant))
            return true;
        Fail(participant);
        return false;
    }

    private void WaitForStart(EventParticipant participant, string reason)
    {
        if (participant.GetDataByType<ActionSequenceData>() is not { CanStartFailTime: not ActionSequenceData.WAITS_FOR_EVER } data)
            return;
        m_canStartTime = m_canStartTime < 0 ? 0 : m_canStartTime + Math.Min(data.DeltaTime, MAX_FRAME_TIME);
        if (m_canStartTime <= data.CanStartFailTime)
            return;
        LogError(participant, string.Create(CultureInfo.InvariantCulture, $"CanStart aborted after {m_canStartTime}s - {reason}"));
        Fail(participant);
    }

    private void LogProgressAnalytic(EventParticipant participant, bool success)
    {
        var step = m_currentStep?.Name ?? "INVALID";
        participant.Session?.Analytics?.SubmitStepSequenceProgress(m_name, step, success);
        OnProgress?.Invoke(m_name, step, success);
    }
}

/// <summary>A sequence of steps that is skipped if its requirements pass.</summary>
public sealed class SkipWhenRequirementsPassSequenceAction : StepSequenceAction
{
    private readonly RequirementList m_requirements = [];

    /// <summary>Whether the requirements are tested every frame, so that the remaining steps are skipped as soon as they pass.</summary>
    private readonly bool m_testContinuously;

    [NonSerialized] private bool m_requirementsTested, m_requirementsPassed;

    public override bool StartAction(EventParticipant participant)
    {
        if (!m_requirementsTested)
        {
            base.StartAction(participant);
            m_requirementsPassed = m_requirements.TestRequirement(participant);
            m_requirementsTested = true;
        }
        return true;
    }

    public override ActionResult CheckResult(EventParticipant participant)
    {
        if (!m_requirementsTested)
            return ActionResult.InProgress;
        if (m_testContinuously)
            m_requirementsPassed = m_requirements.TestRequirement(participant);
        return m_requirementsPassed ? ActionResult.Succeeded : base.CheckResult(participant);
    }

    public override void CleanUp(EventParticipant participant)
    {
        m_requirementsTested = m_requirementsPassed = false;
        base.CleanUp(participant);
    }
}
