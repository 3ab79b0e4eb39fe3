namespace MORV.Client;

/// <summary>A dialogue on the board, line by line, each beside the picture of its speaker.</summary>
public sealed class DialogueUI : BoardCardUI
{
    private Queue<DialogueStepSpeakEntry> m_lines = [];

    static DialogueUI() => AppStatics.OnReset(() => (OnDialogueStart, OnDialogueEnd) = (null, null));

    public static event Action? OnDialogueStart, OnDialogueEnd;

    public static void OpenUI(BoardGameInstance game, Dialogue dialogue, Action onClose)
    {
        if (Open<DialogueUI>(MORVUISettings.Instance.m_dialogueUITID, game, onClose) is not { } screen)
            return;

        screen.m_lines = new(dialogue.m_dialogueStepEntries);
        screen.ShowNextLine();
    }

    protected override void OnActivated() => OnDialogueStart?.Invoke();

    protected override void OnDeactivated()
    {
        OnDialogueEnd?.Invoke();
        base.OnDeactivated();
    }

    /// <summary>No line is passed over unseen: while one is being told, a click shows the rest of it.</summary>
    private void OnContinueClicked()
    {
        if (!Page.FinishTelling())
            ShowNextLine();
    }

    private void ShowNextLine()
    {
        if (!m_lines.TryDequeue(out var line))
        {
            UIManager.CloseUI(this);
            return;
        }

        Page.Show("TILE_WORD_NAME", line.m_pictureTID, line.m_overrideName, line.m_dialogueText);
        Page.Tell();
    }
}

/// <summary>Waits until a dialogue has been heard to its end; not at all for the id 0.</summary>
public sealed class ShowDialogueStep(int dialogueTID) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        if (game.GameSession.Loader.LoadAsset<Dialogue>(dialogueTID) is { } dialogue)
            DialogueUI.OpenUI(game, dialogue, complete);
        else
            complete();
    }
}

internal sealed class PresentDialogueOnScreen(PresentDialogueAction it) : OnScreen<PresentDialogueAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new ShowDialogueStep(It.DialogueTID));
}
