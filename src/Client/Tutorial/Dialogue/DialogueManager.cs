namespace MORV.Client;

/// <summary>
/// Plays the dialogues of the story, one at a time. A dialogue only ends when its stage has been cleared, which takes until all figures
/// have left.
/// </summary>
public partial class DialogueManager : MonoSingleton<DialogueManager>
{
    public const int UNINITIALIZED = -2;
    public const int CLEANING_UP = -1;
    public const string DEFAULT_OUTFIT_NAME = "Default";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DialogueManager));

    [FromLayout] private readonly float m_endVOEarlyTime;
    [FromLayout] private readonly float m_voDelay;
    [FromLayout] private readonly string m_defaultOutfitName = DEFAULT_OUTFIT_NAME;

    private Dialogue? m_executingDialogue;
    private List<DialogueStep?>? m_dialogueStepEntries;
    private bool m_cleanSpeakersMovedOut;

    static DialogueManager() => AppStatics.OnReset(() =>
    {
        OnDialogueStart = null;
        OnDialogueEnd = null;
    });

    /// <summary>Raised with the dialogue's id.</summary>
    public static event Action<int>? OnDialogueStart;

    /// <summary>
    /// Raised with the id of the dialogue, which still counts as running. The id is 0 if something was skipped while no dialogue was
    /// running.
    /// </summary>
    public static event Action<int>? OnDialogueEnd;

    /// <summary>How many seconds before its end a voice already counts as finished.</summary>
    public float EndVOEarlyTime => m_endVOEarlyTime;

    /// <summary>How many seconds after a new speech window the voice begins.</summary>
    public float VODelay => m_voDelay;

    public string DefaultOutfitName => m_defaultOutfitName;

    /// <summary>Stays true while the stage is being cleared.</summary>
    public bool DialogueRunning => m_executingDialogue is not null;

    /// <summary>0 if there is none.</summary>
    public int ExecutingDialogueTID => m_executingDialogue?.TID ?? tid.NULL;

    /// <summary>The index of the current step, or <see cref="UNINITIALIZED"/>, or <see cref="CLEANING_UP"/>.</summary>
    public int StepIndex { get; private set; } = UNINITIALIZED;

    public int StepCount => m_dialogueStepEntries?.Count ?? 0;

    public DialogueStep? CurrentStep => StepIndex >= 0 && StepIndex < StepCount ? m_dialogueStepEntries![StepIndex] : null;

    /// <summary>Called after each change, with the dialogue and the new index.</summary>
    public Action<Dialogue?, int>? OnStepIndexChanged { get; set; }

    /// <summary>The voice of the present line.</summary>
    public SpecificSoundGroup? LastPlayedSound { get; set; }

    /// <summary>Always false, because the game has no separate switch for voices. Setting it has no effect.</summary>
    public virtual bool MuteVO
    {
        get => false;
        set { }
    }

    /// <summary>Whether to remove the stage without waiting for its closing animation.</summary>
    protected virtual bool CloseSceneImmediately => false;

    /// <returns>False if another dialogue is running, or if there is none with this id.</returns>
    public virtual bool StartDialogue(int dialogueTID)
    {
        if (DialogueRunning || AssetCacher.Instance.CacheAsset<Dialogue>(dialogueTID) is not { } dialogue)
            return false;

        m_executingDialogue = dialogue;
        m_dialogueStepEntries = [];
        dialogue.GetAllSteps(m_dialogueStepEntries);
        foreach (var step in m_dialogueStepEntries)
            step?.ResetStep();
        sm_log.DebugLow($"{dialogue.ContentPath} begins.");
        SetStepIndex(0);
        OnDialogueStart?.Invoke(dialogueTID);
        return true;
    }

    /// <summary>Ends the running dialogue.</summary>
    public virtual void OnDialogueWindowSkipButton() => DialogueComplete();

    /// <summary>Clears the stage as far as it can in this frame.</summary>
    public virtual void CleanUpDialogue()
    {
        HideAllSpeechAndNamePlate();
        if (!m_cleanSpeakersMovedOut)
            MoveOutAllSpeakers();
        m_cleanSpeakersMovedOut = true;
        if (CleanSceneItems() || AreSpeakersAnimating())
            return;

        CloseScene();
        if (CleanUpModelStates(m_modelStates) || CleanUpModelStates(m_replaceModelStates))
            return;

        CleanUpWindows();
        if (CleanUpScene())
            return;

        m_currentSpeakers.Clear();
        m_speakers.Clear();
        SetStepIndex(UNINITIALIZED);
        OnDialogueEnd?.Invoke(ExecutingDialogueTID);
        m_executingDialogue = null;
    }

    public void SetStepIndex(int index)
    {
        StepIndex = index;
        OnStepIndexChanged?.Invoke(m_executingDialogue, index);
    }

    public void IncrementStepIndex() => SetStepIndex(StepIndex + 1);

    /// <summary>Ends the dialogue, whatever step it's at. The stage is cleared from the next frame on.</summary>
    internal void DialogueComplete()
    {
        // A step that is waiting for something, such as the camera, would otherwise continue in the next dialogue.
        CurrentStep?.ResetStep();
        m_dialogueStepEntries = null;
        SetStepIndex(CLEANING_UP);
        StopLastPlayedSound();
        m_cleanSpeakersMovedOut = false;
    }

    internal void StopLastPlayedSound()
    {
        LastPlayedSound?.Stop((SceneObject?)null, fadeTime: 0);
        LastPlayedSound = null;
    }

    protected override void OnUpdate() => Tick();

    // Created from a layout, which contains its settings.
    private static DialogueManager? CreateSingleton() =>
        AssetCacher.Instance.InstantiateComponent<DialogueManager>(MORVUISettings.Instance.DialogueManagerTID);

    private void Tick()
    {
        if (DialogueRunning && StepIndex >= 0)
        {
            if (StepIndex >= StepCount)
                DialogueComplete();
            else if (CurrentStep is { } step)
                step.DoStep();
            else
                IncrementStepIndex();
        }
        else if (StepIndex == CLEANING_UP)
        {
            CleanUpDialogue();
        }
    }
}
