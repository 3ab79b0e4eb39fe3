namespace MORV.Client;

/// <summary>Waits until a dialogue has been heard to its end; not at all for the id 0.</summary>
public sealed class ShowDialogueStep(int dialogueTID) : BoardStep
{
    private bool m_hasStarted;

    /// <summary>Nobody speaks any more while the game is ending.</summary>
    public override void StartStep(BoardGameInstance game) =>
        m_hasStarted = !DialogueManager.ShuttingDown && DialogueManager.Instance.StartDialogue(dialogueTID);

    public override StepState UpdateStep(BoardGameInstance game) =>
        m_hasStarted && DialogueManager.Instance.ExecutingDialogueTID == dialogueTID ? StepState.Processing : StepState.Complete;
}

internal sealed class PresentDialogueOnScreen(PresentDialogueAction it) : OnScreen<PresentDialogueAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new ShowDialogueStep(It.DialogueTID));
}
