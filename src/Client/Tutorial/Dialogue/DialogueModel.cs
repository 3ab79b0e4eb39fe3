namespace MORV.Client;

public enum DialogueModelState { Idle, FadingIn, FadingOut }

/// <summary>A speaker's figure on the stage. It comes from a pool.</summary>
public sealed class DialogueModel : Component
{
    private const string ACTOR_DIALOGUE_STRAIGHT_BOOL_NAME = "bDialogueStraight";
    private const string ACTOR_HIGHLIGHT_BOOL_NAME = "bHighlight";
    private const string ACTOR_SPEAKING_BOOL_NAME = "bSpeaking";
    private const string ACTOR_FORCE_HIGHLIGHT_TRIGGER_NAME = "tSkipDialogue";
    private const string MOVE_IN_BOOL_NAME = "bMoveIn";
    private const string FADE_IN_TRIGGER_NAME = "tFadeIn";
    private const string FADE_OUT_TRIGGER_NAME = "tFadeOut";

    /// <summary>The picture of the figure.</summary>
    [FromLayout] private readonly Sprite? m_picture;

    [FromLayout] private readonly Image? m_image;

    /// <summary>Animates the actor. The animator on the parent object only moves the figure in and out.</summary>
    [FromLayout] private readonly Animator? m_actorAnimator;

    /// <summary>The position of the figure, relative to its place on the stage.</summary>
    [FromLayout] private readonly Vector2 m_defaultAnchorPosition;

    [FromLayout] private readonly SceneObject? m_translationTransform;

    [FromLayout] private readonly Vector2 m_defaultTranslationAnchorPosition;

    private DialogueModelState m_currentState;

    public Animator? ModelAnimator => Owner.Get<Animator>();

    public Animator? ActorAnimator => m_actorAnimator.OrNone();

    public Box? ObjectTransform => Owner.Box;

    public SceneObject? TranslationTransform => m_translationTransform.OrNone();

    public bool IsAnimating => m_currentState != DialogueModelState.Idle;

    public void SetDefaultPosition()
    {
        ObjectTransform?.AnchoredPosition = m_defaultAnchorPosition;
        TranslationTransform?.Box?.AnchoredPosition = m_defaultTranslationAnchorPosition;
    }

    [PublicAPI]
    public void ClearPositionOffset()
    {
        ObjectTransform?.AnchoredPosition = Vector2.Zero;
        TranslationTransform?.Box?.AnchoredPosition = Vector2.Zero;
    }

    public void MoveSpeakerIn(bool moveIn) => UIUtils.SetBool(ModelAnimator, MOVE_IN_BOOL_NAME, moveIn);

    public void FadeIn() => Fade(FADE_IN_TRIGGER_NAME, DialogueModelState.FadingIn);

    public void FadeOut() => Fade(FADE_OUT_TRIGGER_NAME, DialogueModelState.FadingOut);

    public void SetActorHighlight(bool highlight, bool speaking)
    {
        UIUtils.SetBool(ActorAnimator, ACTOR_DIALOGUE_STRAIGHT_BOOL_NAME, highlight && speaking);
        UIUtils.SetBool(ActorAnimator, ACTOR_HIGHLIGHT_BOOL_NAME, highlight);
        UIUtils.SetBool(ActorAnimator, ACTOR_SPEAKING_BOOL_NAME, speaking);
    }

    /// <summary>Stops whatever the figure is doing.</summary>
    public void AbortAction() => UIUtils.SetTrigger(ActorAnimator, ACTOR_FORCE_HIGHLIGHT_TRIGGER_NAME);

    [PublicAPI]
    public void SetAnimationTrigger(SerializedAnimationTrigger? info) => SerializedAnimationTrigger.SetAnimationTrigger(info, ActorAnimator);

    public void SetAnimationTrigger(DialogueAnimationTarget target, SerializedAnimationTrigger? info) =>
        target.Apply(ModelAnimator, ActorAnimator, animator => SerializedAnimationTrigger.SetAnimationTrigger(info, animator));

    [PublicAPI]
    public void SetTrigger(DialogueAnimationTarget target, string name) =>
        target.Apply(ModelAnimator, ActorAnimator, animator => UIUtils.SetTrigger(animator, name));

    [PublicAPI]
    public void SetInteger(DialogueAnimationTarget target, string name, int value) =>
        target.Apply(ModelAnimator, ActorAnimator, animator => UIUtils.SetInteger(animator, name, value));

    [PublicAPI]
    public void SetFloat(DialogueAnimationTarget target, string name, float value) =>
        target.Apply(ModelAnimator, ActorAnimator, animator => UIUtils.SetFloat(animator, name, value));

    [PublicAPI]
    public void SetBool(DialogueAnimationTarget target, string name, bool value) =>
        target.Apply(ModelAnimator, ActorAnimator, animator => UIUtils.SetBool(animator, name, value));

    protected override void OnCreated() => m_image?.Sprite = m_picture;

    protected override void OnDeactivated() => m_currentState = DialogueModelState.Idle;

    /// <summary>Without an animator, the figure appears or disappears at once.</summary>
    private void Fade(string trigger, DialogueModelState state)
    {
        UIUtils.SetTrigger(ModelAnimator, trigger);
        m_currentState = ModelAnimator.Alive() ? state : DialogueModelState.Idle;
    }

    [AnimatorEvent]
    private void FadeInAnimationComplete() => m_currentState = DialogueModelState.Idle;

    [AnimatorEvent]
    private void FadeOutAnimationComplete() => m_currentState = DialogueModelState.Idle;
}
