namespace MORV.Client;

/// <summary>
/// One thing that happens in a dialogue. It is done frame by frame, and keeps how far it has come in itself: all that play the
/// dialogue share it, and reset it first.
/// </summary>
public abstract class DialogueStep : PolymorphicObject
{
    protected static DialogueManager Manager => DialogueManager.Instance;

    /// <summary>Called once a frame, for as long as it is the current step.</summary>
    public abstract void DoStep();

    public abstract void ResetStep();

    /// <summary>For a step that can't do its work: the rest of the dialogue is left out.</summary>
    public void EndDialogue()
    {
        ResetStep();
        Manager.OnDialogueWindowSkipButton();
    }

    /// <summary>The next step begins in the next frame.</summary>
    public void AdvanceStep()
    {
        ResetStep();
        Manager.IncrementStepIndex();
    }

    /// <summary>A place that isn't exactly one of the five would never come to rest.</summary>
    protected void CheckPosition(ContentReport report, string field, DialogueSpeakerID position)
    {
        if (position.Slot() < 0)
            report.Error(this, field, "one place is expected here, such as \"SpeakerA\"");
    }
}

/// <summary>A step that may stand in a dialogue's list.</summary>
public abstract class DialogueStepEntry : DialogueStep;

/// <summary>A step that is done in the frame in which it begins.</summary>
public abstract class InstantDialogueStepEntry : DialogueStepEntry
{
    public sealed override void DoStep()
    {
        if (Do())
            AdvanceStep();
        else
            EndDialogue();
    }

    public sealed override void ResetStep()
    {
    }

    /// <returns>False: the dialogue can't go on.</returns>
    protected abstract bool Do();
}
