namespace MORV.Client;

/// <summary>A scene of the story, as written in <c>content/dialogues</c>: its stage, and what is said and done on it in order.</summary>
[CreateETLObjectType("dialogue")]
public sealed class Dialogue : TemplateObject
{
    /// <summary>Opens the stage, and always comes first.</summary>
    public DialogueStepInitEntry? m_initStep;

    public DialogueStepPolymorphicList m_dialogueStepEntries = [];

    /// <summary>The first step included.</summary>
    public int Count => m_dialogueStepEntries.Count + 1;

    public DialogueStep? this[int index] => index == 0 ? m_initStep : m_dialogueStepEntries[index - 1];

    /// <summary>A first step that is missing leaves its place empty.</summary>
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

    /// <summary>Nobody speaks who isn't on the stage, unless the line says whose voice it is.</summary>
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
                case DialogueStepSpeakEntry line when (line.m_highlightSpeakers | line.m_speechAnchor) is var speaking
                    && (speaking & ~present) != 0 && line.m_overrideName.IsNullOrEmpty():
                    report.Error(this, $"{nameof(m_dialogueStepEntries)}[{index}]", $"nobody stands at {speaking & ~present}");
                    break;
            }
        }

        void Change(DialogueSpeakerID position, int speakerTID) =>
            present = speakerTID == tid.NULL ? present & ~position : present | position;
    }
}

public sealed class DialogueStepPolymorphicList : PolymorphicListBase<DialogueStepEntry>;
