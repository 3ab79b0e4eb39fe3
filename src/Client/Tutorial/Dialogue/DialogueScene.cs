namespace MORV.Client;

public enum DialogueSceneState { Open, Closing, Closed }

/// <summary>The stage of a dialogue: five places for speakers, each with a name plate, and one for the speech.</summary>
public sealed class DialogueScene : Component
{
    private const string SHOW_BOOL_NAME = "bShow";
    private const string MOVE_IN_BOOL_NAME = "bMoveIn";
    private const string HIGHLIGHT_BOOL_NAME = "bHighlight";

    /// <summary>All places share one speech window, whose animator has a flag for each of them.</summary>
    private static readonly string[] sm_showSpeech = ["bShowA", "bShowB", "bShowC", "bShowD", "bShowE"];

    [FromLayout] private readonly List<SpeakerPositionInfo> m_speakerPositions = [];
    [FromLayout] private readonly SceneObject m_speakerSpeechAnchor = null!;
    [FromLayout] private readonly List<SceneObject> m_speakerNamePlateAnchors = [];
    [FromLayout] private readonly SceneObject? m_skipButtonAnchor;
    [FromLayout] private readonly CoreButton? m_skipButton;
    [FromLayout] private readonly CoreButton? m_advanceButton;
    [FromLayout] private readonly DialogueSceneProxy? m_proxy;
    [FromLayout] private readonly Label? m_debugText;

    private DialogueSceneState m_sceneState;

    public bool IsClosed => m_sceneState == DialogueSceneState.Closed;

    public bool IsAnySpeakerAnimating => m_speakerPositions.Exists(place => place.MoveInOutState == DialogueModelMoveInOutState.MovingInOut);

    private static DialogueManager Manager => DialogueManager.Instance;

    public void AnchorSpeaker(DialogueSpeakerID position, SceneObject speaker)
    {
        if (At(position) is not { } place)
            return;
        speaker.SetParent(place.SpeakerAnchor);
        place.Illuminate();
    }

    public void AnchorSpeech(DialogueSpeakerID position, SceneObject speech)
    {
        if (At(position) is null)
            return;
        speech.SetParent(m_speakerSpeechAnchor);
        speech.SiblingIndex = 0;
    }

    public void AnchorNamePlate(DialogueSpeakerID position, SceneObject plate)
    {
        if (At(position) is not null)
            plate.SetParent(m_speakerNamePlateAnchors[position.Slot()]);
    }

    /// <summary>Does nothing if nobody is there, or if the speaker is already moving.</summary>
    public void MoveSpeakerIn(DialogueSpeakerID position, bool moveIn)
    {
        // If the animator already shows this state, it would never report that it has finished.
        if (At(position) is not { MoveInOutState: DialogueModelMoveInOutState.Idle, SpeakerAnimator: { } animator } place
            || place.SpeakerAnchor.Children.Count == 0 || animator.GetBool(MOVE_IN_BOOL_NAME) == moveIn)
            return;
        place.MoveInOutState = DialogueModelMoveInOutState.MovingInOut;
        UIUtils.SetBool(animator, MOVE_IN_BOOL_NAME, moveIn);
    }

    public void ShowSpeech(DialogueSpeakerID position, bool show)
    {
        if (At(position) is not null)
            UIUtils.SetBool(m_speakerSpeechAnchor.Get<Animator>(), sm_showSpeech[position.Slot()], show);
    }

    public void ShowNamePlate(DialogueSpeakerID position, bool show)
    {
        if (At(position) is not null)
            UIUtils.SetBool(m_speakerNamePlateAnchors[position.Slot()].Get<Animator>(), SHOW_BOOL_NAME, show);
    }

    /// <summary>A highlighted speaker also stands in front of the others.</summary>
    public void SetHighlight(DialogueSpeakerID position, bool highlight)
    {
        if (At(position) is not { } place)
            return;
        UIUtils.SetBool(place.SpeakerAnimator, HIGHLIGHT_BOOL_NAME, highlight);
        if (highlight)
            place.Owner.SiblingIndex = m_speakerPositions.Count - 1;
    }

    /// <summary>Also returns true if this isn't exactly one place.</summary>
    public bool IsSpeakerAnimating(DialogueSpeakerID position) => At(position)?.MoveInOutState != DialogueModelMoveInOutState.Idle;

    public void CloseScene()
    {
        if (m_sceneState != DialogueSceneState.Open)
            return;
        m_sceneState = DialogueSceneState.Closing;
        if (m_proxy.Alive())
            m_proxy.CloseScene();
        else
            SceneClosed();
    }

    public void SceneClosed()
    {
        if (m_sceneState == DialogueSceneState.Closing)
            m_sceneState = DialogueSceneState.Closed;
    }

    public void SetAnimationTrigger(SerializedAnimationTrigger info)
    {
        SerializedAnimationTrigger.SetAnimationTrigger(info, Owner.Get<Animator>());
        m_proxy.OrNone()?.SetAnimationTrigger(info);
    }

    [PublicAPI]
    public void MarkAdvanceAndSkipButtonInteractable(bool interactable)
    {
        m_skipButton?.IsInteractable = interactable;
        m_advanceButton?.IsInteractable = interactable;
    }

    public void UpdateDebugText()
    {
        if (!m_debugText.Alive())
            return;
        var line = Manager.CurrentStep as DialogueStepSpeakEntry;
        m_debugText.Owner.IsActive = line is not null && Manager.ShowDialogueIDs();
        if (m_debugText.IsLive)
            m_debugText.SetMadlibArgs("KEY", line!.DialogueText?.Key);
    }

    public void OnDialogueStepChanged(Dialogue? dialogue, int step)
    {
        UpdateDebugText();
        m_skipButtonAnchor?.IsActive = step >= 0;
    }

    [FromLayout]
    public void AdvanceDialogueClicked()
    {
        if (!IsAnySpeakerAnimating)
            Manager.UserAdvancedSpeech = true;
    }

    [FromLayout]
    public void SkipClicked() => Manager.OnDialogueWindowSkipButton();

    protected override void OnActivated()
    {
        m_sceneState = DialogueSceneState.Open;
        Manager.OnStepIndexChanged += OnDialogueStepChanged;
        OnDialogueStepChanged(null, Manager.StepIndex);
    }

    /// <summary>If the stage is closed by anything else, such as the end of the phase, the dialogue ends, because nobody could continue it.</summary>
    protected override void OnDeactivated()
    {
        m_sceneState = DialogueSceneState.Closed;
        m_speakerPositions.ForEach(place => place.MoveInOutState = DialogueModelMoveInOutState.Idle);
        if (!DialogueManager.HasInstance || DialogueManager.ShuttingDown)
            return;
        Manager.OnStepIndexChanged -= OnDialogueStepChanged;
        if (Manager.Scene == this && Manager.StepIndex >= 0)
            Manager.OnDialogueWindowSkipButton();
    }

    private SpeakerPositionInfo? At(DialogueSpeakerID position) => m_speakerPositions.ElementAtOrDefault(position.Slot());
}

/// <summary>Belongs to a part of the stage that has its own animator for closing.</summary>
public sealed class DialogueSceneProxy : Component
{
    private const string HIDE_TRIGGER_NAME = "tHide";

    private DialogueScene? Scene => Owner.GetAbove<DialogueScene>();

    public void CloseScene()
    {
        if (Owner.Get<Animator>() is { } animator)
            UIUtils.SetTrigger(animator, HIDE_TRIGGER_NAME);
        else
            CloseAnimationComplete();
    }

    public void SetAnimationTrigger(SerializedAnimationTrigger info) =>
        SerializedAnimationTrigger.SetAnimationTrigger(info, Owner.Get<Animator>());

    [AnimatorEvent]
    public void CloseAnimationComplete() => Scene?.SceneClosed();
}
