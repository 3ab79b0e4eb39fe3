namespace MORV.Client;

/// <summary>Replaces the speakers at several places. They all leave together, and the new ones enter together.</summary>
public sealed class DialogueStepChangeMultiSpeakerEntry : DialogueStepEntry
{
    [ReorderableListField] public List<ChangeSpeakerInfo> m_changeSpeakerInfo = [];

    /// <summary>The speakers who are waiting to enter, by their places.</summary>
    [NonSerialized] private readonly Dictionary<DialogueSpeakerID, DialogueSpeaker> m_replacingSpeakers = [];

    /// <summary>The places whose speakers are leaving.</summary>
    [NonSerialized] private readonly HashSet<DialogueSpeakerID> m_moveOutSpeakers = [];

    [NonSerialized] private ChangeSubStep m_currentSubStep;

    private enum ChangeSubStep { Init, WaitingForMoveOut, WaitingForMoveIn }

    public override void Check(ContentReport report)
    {
        foreach (var change in m_changeSpeakerInfo)
            CheckPosition(report, nameof(m_changeSpeakerInfo), change.m_replaceSpeaker);
    }

    public override void DoStep()
    {
        switch (m_currentSubStep)
        {
            case ChangeSubStep.Init:
                DoChangeSpeakerStepInit();
                break;
            case ChangeSubStep.WaitingForMoveOut:
                Replace();
                break;
            case ChangeSubStep.WaitingForMoveIn when !IsAnybodyMoving():
                AdvanceStep();
                break;
        }
    }

    public override void ResetStep()
    {
        m_currentSubStep = ChangeSubStep.Init;
        m_replacingSpeakers.Clear();
        m_moveOutSpeakers.Clear();
    }

    private bool IsAnybodyMoving() => m_changeSpeakerInfo.Exists(change => Manager.IsSpeakerAnimating(change.m_replaceSpeaker));

    private void DoChangeSpeakerStepInit()
    {
        var hadModel = false;
        foreach (var change in m_changeSpeakerInfo)
        {
            var current = Manager.GetCurrentSpeaker(change.m_replaceSpeaker);
            var hasModel = Manager.GetModelState(current) is not null;
            hadModel |= hasModel;
            if (change.m_speakerTID == tid.NULL ? current is not null : hasModel)
                m_moveOutSpeakers.Add(change.m_replaceSpeaker);
            if (change.m_speakerTID == tid.NULL)
                continue;

            if ((hasModel && current!.TID == change.m_speakerTID)
                || Manager.PrepareSpeaker(change.m_speakerTID, change.m_replaceSpeaker, change.m_overrideOutfitName) is not { } next)
            {
                EndDialogue();
                return;
            }
            m_replacingSpeakers[change.m_replaceSpeaker] = next;
        }

        if (!hadModel)
        {
            m_changeSpeakerInfo.ForEach(Enter);
            m_currentSubStep = ChangeSubStep.WaitingForMoveIn;
            return;
        }
        foreach (var position in m_moveOutSpeakers)
            Manager.MoveSpeakerIn(position, moveIn: false);
        m_currentSubStep = ChangeSubStep.WaitingForMoveOut;
    }

    private void Replace()
    {
        foreach (var position in m_moveOutSpeakers.Where(position => !Manager.IsSpeakerAnimating(position)).ToList())
        {
            // If the speaker only moves to another place, the figure is the new one and still needed.
            if (Manager.GetCurrentSpeaker(position) is { } current && !m_replacingSpeakers.ContainsValue(current))
                Manager.ReturnModel(current);
            m_moveOutSpeakers.Remove(position);
        }
        if (IsAnybodyMoving())
            return;

        var somebodyEnters = m_replacingSpeakers.Count > 0;
        m_changeSpeakerInfo.ForEach(Enter);
        if (somebodyEnters)
            m_currentSubStep = ChangeSubStep.WaitingForMoveIn;
        else
            AdvanceStep();
    }

    private void Enter(ChangeSpeakerInfo change)
    {
        var position = change.m_replaceSpeaker;
        if (!m_replacingSpeakers.Remove(position, out var next))
        {
            Manager.RemoveCurrentSpeaker(position);
            return;
        }
        Manager.GetModelState(next)?.Owner.IsActive = true;
        Manager.SetCurrentSpeaker(position, next);
        Manager.SetAnimationTrigger(next, DialogueAnimationTarget.Actor, change.m_animTriggerInfo);
        Manager.MoveSpeakerIn(position, moveIn: true);
    }

    /// <summary>The change at one place.</summary>
    public sealed class ChangeSpeakerInfo
    {
        public DialogueSpeakerID m_replaceSpeaker;

        /// <summary>0 to leave the place empty.</summary>
        [TemplateIDField(typeof(DialogueSpeaker))] public int m_speakerTID;

        public string m_overrideOutfitName = "";
        public SerializedAnimationTrigger m_animTriggerInfo = new();
    }
}
