namespace MORV.Client;

// Commands for dialogues.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = "Dialogue", m_description = "Starts a dialogue.")]
    private void StartDialogue([CSRParameterTID(typeof(Dialogue))] int tid) => DialogueManager.Instance.StartDialogue(tid);
}
