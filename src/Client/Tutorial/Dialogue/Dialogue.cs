namespace MORV.Client;

/// <summary>A dialogue of the story, defined in <c>content/dialogues</c>: its stage, and everything that is said and done there, in order.</summary>
[CreateETLObjectType("dialogue")]
public sealed class Dialogue : TemplateObject
{
    /// <summary>Opens the stage. This is always the first step.</summary>
    public DialogueStepInitEntry? m_initStep;

    public DialogueStepPolymorphicList m_dialogueStepEntries = [];

    /// <summary>Includes the first step.</summary>
    [PublicAPI] public int Count => m_dialogueStepEntries.Count + 1;

    [PublicAPI] public DialogueStep? this[int index] => index == 0 ? m_initStep : m_dialogueStepEntries[index - 1];

    /// <summary>If the first step is missing, its entry is null.</summary>
    public void GetAllSteps(List<DialogueStep?> steps)
    {
        steps.Clear();
        steps.Add(m_initStep);
        steps.AddRange(m_dialogueStepEntries);
    }

    public override void Check(ContentReport report)
    {
        if (m_initStep is null)
            report.Error(this, nameof(m_initStep), "a dialogue needs a stage");
        if (m_dialogueStepEntries.Count == 0 || m_dialogueStepEntries.Contains(null!))
            report.Error(this, nameof(m_dialogueStepEntries), "a dialogue needs at least one step, and none may be empty");
        else if (m_initStep is not null)
            CheckSpeakers(report);
    }

    /// <summary>Finds lines of speakers who aren't on the stage, unless the line itself contains the speaker's name.</summary>
    private void CheckSpeakers(ContentReport report)
    {
        var stage = m_initStep!;
        var present = DialogueSpeakerID.None;
        Change(DialogueSpeakerID.SpeakerA, stage.SpeakerATID);
        Change(DialogueSpeakerID.SpeakerB, stage.SpeakerBTID);
        Change(DialogueSpeakerID.SpeakerC, stage.SpeakerCTID);
        Change(DialogueSpeakerID.SpeakerD, stage.SpeakerDTID);
        Change(DialogueSpeakerID.SpeakerE, stage.SpeakerETID);
        foreach (var (index, step) in m_dialogueStepEntries.Index())
        {
            switch (step)
            {
                case DialogueStepChangeSpeakerEntry change:
                    Change(change.m_replaceSpeaker, change.m_speakerTID);
                    break;
                case DialogueStepChangeMultiSpeakerEntry changes:
                    changes.m_changeSpeakerInfo.ForEach(change => Change(change.m_replaceSpeaker, change.m_speakerTID));
                    break;
                case DialogueStepSpeakEntry line when (line.HighlightSpeakers | line.m_speechAnchor) is var speaking
                    && (speaking & ~present) != 0 && line.m_overrideName.IsNullOrEmpty():
                    report.Error(this, $"{nameof(m_dialogueStepEntries)}[{index}]", $"there is no speaker at {speaking & ~present}");
                    break;
            }
        }

        void Change(DialogueSpeakerID position, int speakerTID) =>
            present = speakerTID == tid.NULL ? present & ~position : present | position;
    }
}

public sealed class DialogueStepPolymorphicList : PolymorphicListBase<DialogueStepEntry>;
