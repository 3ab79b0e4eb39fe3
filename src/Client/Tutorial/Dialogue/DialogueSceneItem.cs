namespace MORV.Client;

public enum SceneItemState { Showing, Shown, Hiding, Hidden }

/// <summary>An item on the stage, such as a letter. It's a separate screen, with texts that a dialogue can set.</summary>
public sealed class DialogueSceneItem : Component
{
    private const string HIGHLIGHT_BOOL_NAME = "bHighlight";

    [FromLayout] private readonly Animator? m_actorAnimator;
    [FromLayout] private readonly List<SceneItemText> m_texts = [];

    public Animator? ItemAnimator => Owner.Get<Animator>();

    public Animator? ActorAnimator => m_actorAnimator.OrNone();

    public SceneItemState ItemState { get; private set; }

    public bool IsAnimating => ItemState is SceneItemState.Showing or SceneItemState.Hiding;

    [PublicAPI] public int TID => AssetFactory.GetTIDFromObject(Owner);

    /// <summary>The item may already be gone when this method returns.</summary>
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

    [PublicAPI]
    public void SetTrigger(string name, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetTrigger(animator, name));

    [PublicAPI]
    public void SetInteger(string name, int value, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetInteger(animator, name, value));

    [PublicAPI]
    public void SetFloat(string name, float value, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetFloat(animator, name, value));

    [PublicAPI]
    public void SetBool(string name, bool value, DialogueAnimationTarget target) =>
        target.Apply(ItemAnimator, ActorAnimator, animator => UIUtils.SetBool(animator, name, value));

    [AnimatorEvent]
    public void ShowAnimationComplete() => ItemState = SceneItemState.Shown;

    [AnimatorEvent]
    public void HideAnimationComplete() => ItemState = SceneItemState.Hidden;

    protected override void OnActivated() => ItemState = ItemAnimator.Alive() ? SceneItemState.Showing : SceneItemState.Shown;

    /// <summary>Set here, because no animation can report it once the item is inactive.</summary>
    protected override void OnDeactivated() => ItemState = SceneItemState.Hidden;
}

/// <summary>Gives a label on such an item the tag by which a dialogue finds it.</summary>
public sealed class SceneItemText : Component
{
    [FromLayout] private readonly string m_tag = "";

    public string Tag => m_tag;

    public Graphic? Text => Owner.Get<Graphic>();
}

/// <summary>For an item that is moved by a child's animator. Tells the item when it has appeared or disappeared.</summary>
public sealed class DialogueSceneItemProxy : Component
{
    private DialogueSceneItem? SceneItem => Owner.GetAbove<DialogueSceneItem>();

    [AnimatorEvent]
    public void ShowAnimationComplete() => SceneItem?.ShowAnimationComplete();

    [AnimatorEvent]
    public void HideAnimationComplete() => SceneItem?.HideAnimationComplete();
}
