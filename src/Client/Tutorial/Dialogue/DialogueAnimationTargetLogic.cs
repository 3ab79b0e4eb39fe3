namespace MORV.Client;

/// <summary>An animator parameter that a step sets. The subclass decides which animator that is.</summary>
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

/// <summary>Uses the animator of the actor.</summary>
public sealed class ActorDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    protected override Animator? SelectAnimator(DialogueModel model) => model.ActorAnimator;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => item.ActorAnimator;
}

/// <summary>Uses the animator that moves the whole figure or item in and out.</summary>
public sealed class ItemDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    protected override Animator? SelectAnimator(DialogueModel model) => model.ModelAnimator;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => item.ItemAnimator;
}

/// <summary>Uses the animator of the stage itself.</summary>
public sealed class SceneDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    public override void SetAnimationTrigger(DialogueScene? scene) => scene.OrNone()?.SetAnimationTrigger(m_triggerInfo);

    protected override Animator? SelectAnimator(DialogueModel model) => null;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => null;
}

/// <summary>Uses the animator of the speech window, if there is one, whatever the figure or item is.</summary>
public sealed class WindowDialogueAnimationTargetLogic : DialogueAnimationTargetLogic
{
    private static Animator? Window => DialogueManager.Instance.SpeechWindow.m_window.OrNone()?.WindowAnimator;

    protected override Animator? SelectAnimator(DialogueModel model) => Window;

    protected override Animator? SelectAnimator(DialogueSceneItem item) => Window;
}
