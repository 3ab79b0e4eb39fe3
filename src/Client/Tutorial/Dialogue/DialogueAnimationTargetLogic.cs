namespace MORV.Client;

/// <summary>An animator's value that a step sets. The kind says on whose animator.</summary>
public abstract class DialogueAnimationTargetLogic : PolymorphicListEntry
{
    public SerializedAnimationTrigger m_triggerInfo = new();

    protected abstract Animator? SelectAnimator(DialogueModel model);

    protected abstract Animator? SelectAnimator(DialogueSceneItem item);

    public virtual void SetAnimationTrigger(DialogueScene? scene)
    {
    }

    public void SetAnimator(DialogueModel? model)
    {
        if (model.Alive())
            SerializedAnimationTrigger.SetAnimationTrigger(m_triggerInfo, SelectAnimator(model));
    }

    public void SetAnimator(DialogueSceneItem? item)
    {
        if (item.Alive())
            SerializedAnimationTrigger.SetAnimationTrigger(m_triggerInfo, SelectAnimator(item));
    }
}

public sealed class DialogueAnimationTargetLogicList : PolymorphicListBase<DialogueAnimationTargetLogic>;

/// <summary>Who acts.</summary>
public sealed class ActorDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    protected override Animator? SelectAnimator(DialogueModel model) => model.ActorAnimator;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => item.ActorAnimator;
}

/// <summary>The whole figure or thing, as it comes and goes.</summary>
public sealed class ItemDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    protected override Animator? SelectAnimator(DialogueModel model) => model.ModelAnimator;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => item.ItemAnimator;
}

/// <summary>The stage itself.</summary>
public sealed class SceneDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    public override void SetAnimationTrigger(DialogueScene? scene) => scene.OrNone()?.SetAnimationTrigger(m_triggerInfo);

    protected override Animator? SelectAnimator(DialogueModel model) => null;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => null;
}

/// <summary>The speech window, if there is one; the figure or thing only says when.</summary>
public sealed class WindowDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    private static Animator? Window => DialogueManager.Instance.SpeechWindow.m_window.OrNone()?.WindowAnimator;

    protected override Animator? SelectAnimator(DialogueModel model) => Window;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => Window;
}
