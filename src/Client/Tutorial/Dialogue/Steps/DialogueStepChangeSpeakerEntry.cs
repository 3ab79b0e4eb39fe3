namespace MORV.Client;

/// <summary>Replaces the speaker at one place.</summary>
public class DialogueStepChangeSpeakerEntry : DialogueStepEntry
{
    public DialogueSpeakerID m_replaceSpeaker;

    /// <summary>0 to leave the place empty.</summary>
    [TemplateIDField(typeof(DialogueSpeaker))] public int m_speakerTID;

    public string m_overrideOutfitName = "";

    /// <summary>The animation of the new speaker.</summary>
    public SerializedAnimationTrigger m_animTriggerInfo = new();

    /// <summary>The speaker who is waiting for the place.</summary>
    [NonSerialized] private readonly Dictionary<DialogueSpeakerID, DialogueSpeaker> m_replacingSpeakers = [];

    [NonSerialized] private ChangeSubStep m_currentSubStep;

    private enum ChangeSubStep { Init, WaitingForMoveOut, WaitingForMoveIn }

    public override void Check(ContentReport report) => CheckPosition(report, nameof(m_replaceSpeaker), m_replaceSpeaker);

    public override void DoStep()
    {
        switch (m_currentSubStep)
        {
            case ChangeSubStep.Init:
                DoChangeSpeakerStepInit();
                break;
            case ChangeSubStep.WaitingForMoveOut when !Manager.IsSpeakerAnimating(m_replaceSpeaker):
                Replace();
                break;
            case ChangeSubStep.WaitingForMoveIn when !Manager.IsSpeakerAnimating(m_replaceSpeaker):
                AdvanceStep();
                break;
        }
    }

    public override void ResetStep()
    {
        m_currentSubStep = ChangeSubStep.Init;
        m_replacingSpeakers.Clear();
    }

    protected virtual void DoChangeSpeakerStepInit()
    {
        if (Manager.GetCurrentSpeaker(m_replaceSpeaker) is not { } current)
        {
            if (!Manager.LoadSpeaker(m_speakerTID, m_replaceSpeaker, m_overrideOutfitName, moveInSpeaker: true))
            {
                EndDialogue();
                return;
            }
            Act();
            m_currentSubStep = ChangeSubStep.WaitingForMoveIn;
            return;
        }

        var hasModel = Manager.GetModelState(current) is not null;
        if (m_speakerTID != tid.NULL)
        {
            if (current.TID == m_speakerTID || Manager.PrepareSpeaker(m_speakerTID, m_replaceSpeaker, m_overrideOutfitName) is not { } next)
            {
                EndDialogue();
                return;
            }
            m_replacingSpeakers[m_replaceSpeaker] = next;
        }
        if (hasModel)
            Manager.MoveSpeakerIn(m_replaceSpeaker, moveIn: false);
        m_currentSubStep = ChangeSubStep.WaitingForMoveOut;
    }

    private void Replace()
    {
        Manager.ReturnModel(Manager.GetCurrentSpeaker(m_replaceSpeaker));
        if (!m_replacingSpeakers.Remove(m_replaceSpeaker, out var next))
        {
            Manager.RemoveCurrentSpeaker(m_replaceSpeaker);
            AdvanceStep();
            return;
        }

        Manager.SetCurrentSpeaker(m_replaceSpeaker, next);
        if (Manager.GetModelState(next) is not { } model)
        {
            AdvanceStep();
            return;
        }
        model.Owner.IsActive = true;
        Act();
        Manager.MoveSpeakerIn(m_replaceSpeaker, moveIn: true);
        m_currentSubStep = ChangeSubStep.WaitingForMoveIn;
    }

    private void Act() =>
        Manager.SetAnimationTrigger(Manager.GetCurrentSpeaker(m_replaceSpeaker), DialogueAnimationTarget.Actor, m_animTriggerInfo);
}
