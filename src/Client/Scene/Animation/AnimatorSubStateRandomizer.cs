namespace MORV.Client;

/// <summary>Sets a parameter to a random number from 0 to 1 when its state begins, so that the next state can be chosen at random.</summary>
public sealed class AnimatorSubStateRandomizer : StateHook
{
    private readonly string m_paramName = "";

    public override void OnEnter(Animator animator, int layer) => UIUtils.SetFloat(animator, m_paramName, VisualRandom.Shared.NextSingle());
}
