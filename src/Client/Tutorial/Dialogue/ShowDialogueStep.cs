namespace MORV.Client;

/// <summary>Plays a dialogue, and waits for its end. With the id 0, it does nothing.</summary>
public sealed class ShowDialogueStep(int dialogueTID) : BoardStep
{
    private bool m_hasStarted;

    /// <summary>Doesn't start a dialogue while the game is shutting down.</summary>
    public override void StartStep(BoardGameInstance game) =>
        m_hasStarted = !DialogueManager.ShuttingDown && DialogueManager.Instance.StartDialogue(dialogueTID);

    public override StepState UpdateStep(BoardGameInstance game) =>
        m_hasStarted && DialogueManager.Instance.ExecutingDialogueTID == dialogueTID ? StepState.Processing : StepState.Complete;
}

internal sealed class PresentDialogueOnScreen(PresentDialogueAction rule) : OnScreen<PresentDialogueAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new ShowDialogueStep(Rule.DialogueTID));
}
