namespace MORV.Client;

/// <summary>
/// Plays the scenes of the story, one at a time. A scene is over only when its stage has been cleared, which takes as long as its
/// figures need to leave.
/// </summary>
public partial class DialogueManager : MonoSingleton<DialogueManager>
{
    public const int UNINITIALIZED = -2;
    public const int CLEANING_UP = -1;
    public const string DEFAULT_OUTFIT_NAME = "Default";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DialogueManager));

    private readonly float m_endVOEarlyTime;
    private readonly float m_voDelay;
    private readonly string m_defaultOutfitName = DEFAULT_OUTFIT_NAME;

    private Dialogue? m_executingDialogue;
    private List<DialogueStep?>? m_dialogueStepEntries;
    private bool m_cleanSpeakersMovedOut;

    static DialogueManager() => AppStatics.OnReset(() => (OnDialogueStart, OnDialogueEnd) = (null, null));

    /// <summary>With the dialogue's id.</summary>
    public static event Action<int>? OnDialogueStart;

    /// <summary>With the dialogue's id, which still counts as running; 0 when something was skipped while none ran.</summary>
    public static event Action<int>? OnDialogueEnd;

    /// <summary>A voice counts as finished so many seconds before it ends.</summary>
    public float EndVOEarlyTime => m_endVOEarlyTime;

    /// <summary>The seconds from a new speech window to its voice.</summary>
    public float VODelay => m_voDelay;

    public string DefaultOutfitName => m_defaultOutfitName;

    /// <summary>Also while its stage is being cleared.</summary>
    public bool DialogueRunning => m_executingDialogue is not null;

    /// <summary>0: none.</summary>
    public int ExecutingDialogueTID => m_executingDialogue?.TID ?? tid.NULL;

    /// <summary>Or <see cref="UNINITIALIZED"/>, or <see cref="CLEANING_UP"/>.</summary>
    public int StepIndex { get; private set; } = UNINITIALIZED;

    public int StepCount => m_dialogueStepEntries?.Count ?? 0;

    public DialogueStep? CurrentStep => StepIndex >= 0 && StepIndex < StepCount ? m_dialogueStepEntries![StepIndex] : null;

    /// <summary>After each change, with the dialogue and the new index.</summary>
    public Action<Dialogue?, int>? OnStepIndexChanged { get; set; }

    /// <summary>The voice of the present line.</summary>
    public SpecificSoundGroup? LastPlayedSound { get; set; }

    /// <summary>The game has no switch for voices alone, so they are never mute and what is set is ignored.</summary>
    public virtual bool MuteVO
    {
        get => false;
        set { }
    }

    /// <summary>The stage is taken away without waiting for its last animation.</summary>
    protected virtual bool CloseSceneImmediately => false;

    /// <returns>False: another one is running, or there is none of that id.</returns>
    public virtual bool StartDialogue(int dialogueTID)
    {
        if (DialogueRunning || AssetCacher.Instance.CacheAsset<Dialogue>(dialogueTID) is not { } dialogue)
            return false;

        (m_executingDialogue, m_dialogueStepEntries) = (dialogue, []);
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

    /// <summary>Whatever step is left over is dropped, and the stage is cleared from the next frame on.</summary>
    internal void DialogueComplete()
    {
        // One that waits for something, as for the camera, would else go on with the next dialogue.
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

    // Its values are authored in a layout.
    private static DialogueManager? CreateSingleton() =>
        AssetCacher.Instance.InstantiateComponent<DialogueManager>(MORVUISettings.Instance.m_dialogueManagerTID);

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
