namespace MORV.Client;

/// <summary>A scene of the story, as written in <c>content/dialogues</c>: its stage, and what is said and done on it in order.</summary>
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
    }
}

public sealed class DialogueStepPolymorphicList : PolymorphicListBase<DialogueStepEntry>;
