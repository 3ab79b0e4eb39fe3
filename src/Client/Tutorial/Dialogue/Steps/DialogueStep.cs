namespace MORV.Client;

/// <summary>
/// One step of a dialogue, which is processed frame by frame. It keeps its own progress. Because the same step is used each time that the
/// dialogue is played, it must be reset first.
/// </summary>
public abstract class DialogueStep : PolymorphicObject
{
    protected static DialogueManager Manager => DialogueManager.Instance;

    /// <summary>Called once per frame, while this is the current step.</summary>
    public abstract void DoStep();

    public abstract void ResetStep();

    /// <summary>Called by a step that can't do its work. The rest of the dialogue is skipped.</summary>
    public void EndDialogue()
    {
        ResetStep();
        Manager.OnDialogueWindowSkipButton();
    }

    /// <summary>Ends this step. The next one begins in the next frame.</summary>
    public void AdvanceStep()
    {
        ResetStep();
        Manager.IncrementStepIndex();
    }

    /// <summary>Anything other than exactly one of the five places is an error, because the step would wait for it for ever.</summary>
    protected void CheckPosition(ContentReport report, string field, DialogueSpeakerID position)
    {
        if (position.Slot() < 0)
            report.Error(this, field, "must be exactly one position, such as \"SpeakerA\"");
    }
}

/// <summary>A step that can be used in a dialogue's list.</summary>
public abstract class DialogueStepEntry : DialogueStep;

/// <summary>A step that ends in the frame in which it begins.</summary>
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

    /// <returns>False if the dialogue can't continue.</returns>
    protected abstract bool Do();
}
