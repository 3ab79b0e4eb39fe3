namespace MORV.Client;

/// <summary>Draws a number from 0 to 1 into a parameter when its state begins, so that the next state can be a random one.</summary>
public sealed class AnimatorSubStateRandomizer : StateHook
{
    private readonly string m_paramName = "";

    public override void OnEnter(Animator animator, int layer) => UIUtils.SetFloat(animator, m_paramName, Looks.Random.NextSingle());
}
