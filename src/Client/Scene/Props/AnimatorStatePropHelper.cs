namespace MORV.Client;

/// <summary>Shows groups of props for as long as its state lasts.</summary>
public sealed class AnimatorStatePropHelper : StateHook
{
    private readonly List<string> m_propNames = [];

    private AnimationPropHelper? m_propHelper;

    public override void OnEnter(Animator animator, int layer)
    {
        m_propHelper = animator.Owner.GetBelow<AnimationPropHelper>();
        m_propNames.ForEach(name => m_propHelper?.SpawnProps(name));
    }

    public override void OnExit(Animator animator, int layer)
    {
        m_propHelper ??= animator.Owner.GetBelow<AnimationPropHelper>();
        m_propNames.ForEach(name => m_propHelper?.DespawnProps(name));
    }
}
