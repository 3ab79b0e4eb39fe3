namespace MORV.Client;

/// <summary>
/// Starts a looping state at a random point if the animator's flag is set, and clears the flag. This keeps many copies from moving in step.
/// </summary>
public sealed class RandomizeStartTimeBehavior : StateHook
{
    public const string RANDOMZE_START_TIME_PARAM = "bRandomizeStartTime";

    public override void OnEnter(Animator animator, int layer)
    {
        if (!animator.GetBool(RANDOMZE_START_TIME_PARAM))
            return;

        animator.Play(animator.State(layer).NameHash, layer, VisualRandom.Shared.NextSingle());
        animator.SetBool(RANDOMZE_START_TIME_PARAM, false);
    }
}
