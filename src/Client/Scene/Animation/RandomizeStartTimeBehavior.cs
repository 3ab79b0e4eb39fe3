namespace MORV.Client;

/// <summary>
/// On a looping state: while the animator's flag is set, the state begins at a random point, once, so that many copies don't
/// move in step.
/// </summary>
public sealed class RandomizeStartTimeBehavior : StateHook
{
    public const string RANDOMZE_START_TIME_PARAM = "bRandomizeStartTime";

    public override void OnEnter(Animator animator, int layer)
    {
        if (!animator.GetBool(RANDOMZE_START_TIME_PARAM))
            return;

        animator.Play(animator.State(layer).NameHash, layer, Looks.Random.NextSingle());
        animator.SetBool(RANDOMZE_START_TIME_PARAM, false);
    }
}
