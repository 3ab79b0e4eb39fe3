namespace MORV.Client;

public enum SceneItemState { Showing, Shown, Hiding, Hidden }

/// <summary>A thing that is shown on the stage, such as a letter: a screen of its own, with texts that a dialogue can set.</summary>
public sealed class DialogueSceneItem : Component
{
    private const string HIGHLIGHT_BOOL_NAME = "bHighlight";

    private readonly Animator? m_actorAnimator;
    private readonly List<SceneItemText> m_texts = [];

    public Animator? ItemAnimator => Owner.Get<Animator>();

    public Animator? ActorAnimator => m_actorAnimator.OrNone();

    public SceneItemState ItemState { get; private set; }

    public bool IsAnimating => ItemState is SceneItemState.Showing or SceneItemState.Hiding;

    public int TID => AssetFactory.GetTIDFromObject(Owner);

    /// <summary>It may be gone within the call.</summary>
    public void Hide()
    {
        ItemState = ItemAnimator.Alive() ? SceneItemState.Hiding : SceneItemState.Hidden;
        UIManager.CloseUI(this);
    }

    public void SetHighlight(bool highlight) => UIUtils.SetBool(ItemAnimator, HIGHLIGHT_BOOL_NAME, highlight);

    public Graphic? GetTextWithTag(string tag) =>
        tag == "" ? null : m_texts.Find(text => text.Tag == tag)?.Text;

    public void SetText(LocalizationText? text, string tag) => GetTextWithTag(tag).SetText(text);

    public void SetAnimationTrigger(DialogueAnimationTargetLogic logic) => logic.SetAnimator(this);

    public void SetTrigger(string name, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetTrigger(animator, name));

    public void SetInteger(string name, int value, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetInteger(animator, name, value));

    public void SetFloat(string name, float value, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetFloat(animator, name, value));

    public void SetBool(string name, bool value, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetBool(animator, name, value));

    [AnimatorEvent]
    public void ShowAnimationComplete() => ItemState = SceneItemState.Shown;

    [AnimatorEvent]
    public void HideAnimationComplete() => ItemState = SceneItemState.Hidden;

    protected override void OnActivated() => ItemState = ItemAnimator.Alive() ? SceneItemState.Showing : SceneItemState.Shown;

    /// <summary>Once it is switched off no animation can tell any more.</summary>
    protected override void OnDeactivated() => ItemState = SceneItemState.Hidden;
}

/// <summary>On a label of such a thing: the tag by which a dialogue finds it.</summary>
public sealed class SceneItemText : Component
{
    private readonly string m_tag = "";

    public string Tag => m_tag;

    public Graphic? Text => Owner.Get<Graphic>();
}

/// <summary>For a thing that is moved by the animator of a child: tells the thing when it has come or gone.</summary>
public sealed class DialogueSceneItemProxy : Component
{
    private DialogueSceneItem? SceneItem => Owner.GetAbove<DialogueSceneItem>();

    [AnimatorEvent]
    private void ShowAnimationComplete() => SceneItem?.ShowAnimationComplete();

    [AnimatorEvent]
    private void HideAnimationComplete() => SceneItem?.HideAnimationComplete();
}
