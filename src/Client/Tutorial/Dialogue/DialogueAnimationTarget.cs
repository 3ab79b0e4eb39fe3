namespace MORV.Client;

/// <summary>Which animator of a figure or item on the stage a value is for. Each of them has two.</summary>
public enum DialogueAnimationTarget { None, ModelOrSceneItem, Actor, Both }

internal static class DialogueAnimationTarget_Extension
{
    public static void Apply(this DialogueAnimationTarget target, Animator? body, Animator? actor, Action<Animator?> set)
    {
        if (target is DialogueAnimationTarget.ModelOrSceneItem or DialogueAnimationTarget.Both)
            set(body);
        if (target is DialogueAnimationTarget.Actor or DialogueAnimationTarget.Both)
            set(actor);
    }
}
