namespace MORV.Client;

/// <summary>Changes a speaker's outfit.</summary>
public sealed class DialogueStepChangeModelEntry : DialogueStepEntry
{
    /// <summary>Must have been on the stage during this dialogue.</summary>
    [TemplateIDField(typeof(DialogueSpeaker), Required = true)] public int m_speakerTID;

    /// <summary>The name of the outfit, or empty for the usual one.</summary>
    public string m_modelStateName = "";

    [NonSerialized] private ChangeModelSubStep m_currentSubStep;

    private enum ChangeModelSubStep { Init, WaitingForFadeComplete }

    public override void DoStep()
    {
        var speaker = Manager.GetSpeaker(m_speakerTID);
        if (m_currentSubStep == ChangeModelSubStep.Init)
            Begin(speaker);
        else if (speaker is null)
            EndDialogue();
        else if (!Manager.IsModelStateAnimating(speaker) && !Manager.IsReplaceModelStateAnimating(speaker))
            Complete(speaker);
    }

    public override void ResetStep() => m_currentSubStep = ChangeModelSubStep.Init;

    private void Begin(DialogueSpeaker? speaker)
    {
        if (speaker is null || DialogueManager.MakeModel(Manager.ModelOf(speaker, m_modelStateName)) is not { } model)
        {
            EndDialogue();
            return;
        }

        Manager.AnchorSpeaker(Manager.GetCurrentIDForSpeaker(speaker), model.Owner);
        model.Owner.IsActive = true;
        Manager.GetModelState(speaker)?.FadeOut();
        model.FadeIn();
        Manager.SetReplaceModelState(speaker, model);
        m_currentSubStep = ChangeModelSubStep.WaitingForFadeComplete;
    }

    /// <summary>Also returns the replaced figure to its pool.</summary>
    private void Complete(DialogueSpeaker speaker)
    {
        Manager.SetModelState(speaker, Manager.GetReplaceModelState(speaker));
        Manager.RemoveReplaceModelState(speaker);
        AdvanceStep();
    }
}
