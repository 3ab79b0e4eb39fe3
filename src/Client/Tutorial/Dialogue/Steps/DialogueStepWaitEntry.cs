namespace MORV.Client;

/// <summary>A pause. It stops while the game is paused.</summary>
public sealed class DialogueStepWaitEntry : DialogueStepEntry
{
    /// <summary>In seconds.</summary>
    public float m_waitTime;

    [NonSerialized] private readonly TimerPausable m_waitTimer = new(0, enabled: false);
    [NonSerialized] private WaitSubStep m_currentSubStep;

    private enum WaitSubStep { Init, AwaitingTimer }

    public override void Check(ContentReport report)
    {
        if (m_waitTime <= 0)
            report.Error(this, nameof(m_waitTime), "must be above 0, otherwise the pause ends the dialogue");
    }

    public override void DoStep()
    {
        if (m_waitTime <= 0)
        {
            EndDialogue();
        }
        else if (m_currentSubStep == WaitSubStep.Init)
        {
            m_waitTimer.Reset(m_waitTime);
            m_currentSubStep = WaitSubStep.AwaitingTimer;
        }
        else if (m_waitTimer.ShouldFire)
        {
            AdvanceStep();
        }
    }

    public override void ResetStep() => m_currentSubStep = WaitSubStep.Init;
}
