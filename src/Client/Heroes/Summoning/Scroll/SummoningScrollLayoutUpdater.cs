namespace MORV.Client;

/// <summary>Names the parts of a scroll for people who change its layout. It does nothing in the game.</summary>
public sealed class SummoningScrollLayoutUpdater : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SummoningScrollLayoutUpdater), LogLevel.DebugHigh);

    private Animator? m_animator;

    /// <summary>The model.</summary>
    private SceneObject? m_fbxObject;

    private AnimatorWrapper? m_animationController;

    protected override void OnCreated()
    {
        m_animator = Owner.Get<Animator>();
        m_fbxObject = Owner.Find("m_paper");
        m_animationController = Owner.Get<AnimatorWrapper>();
    }
}
