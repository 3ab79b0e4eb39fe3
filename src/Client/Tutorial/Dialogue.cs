namespace MORV.Client;

/// <summary>A few spoken lines, as written in <c>content/dialogues</c>.</summary>
public sealed class Dialogue : TemplateObject
{
    public List<DialogueStepSpeakEntry> m_dialogueStepEntries = [];

    public override void Check(ContentReport report)
    {
        if (m_dialogueStepEntries.Count == 0)
            report.Error(this, nameof(m_dialogueStepEntries), "a dialogue needs at least one line");
    }
}

/// <summary>One line, and who says it.</summary>
public sealed class DialogueStepSpeakEntry
{
    /// <summary>The speaker's name.</summary>
    public LocalizationText? m_overrideName;

    public LocalizationText? m_dialogueText;
    [TemplateIDField(Required = true)] public int m_pictureTID;
}
