namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_dialogueManagerTID;

    public int DialogueManagerTID => m_dialogueManagerTID;
}
