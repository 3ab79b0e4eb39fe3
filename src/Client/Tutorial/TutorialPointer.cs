namespace MORV.Client;

/// <summary>On an arrow or a note of a lesson: holds it at its thing, which moves when the window gets another size.</summary>
internal sealed class TutorialPointer : Component
{
    private SceneObject? m_target;
    private AttachMode m_mode;
    private Vector3 m_offset;

    public void PointAt(SceneObject target, AttachMode mode, Vector3 offset)
    {
        m_target = target;
        m_mode = mode;
        m_offset = offset;
        Place();
    }

    /// <summary>A child goes along by itself, and a note that keeps clear of others has found a place of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (m_target.Alive() && m_mode != AttachMode.AS_CHILD && Owner.Get<AvoidsOverlap>() is not { Enabled: true })
            Place();
    }

    private void Place()
    {
        Owner.AttachToTarget(m_target, m_mode);
        Owner.LocalPosition += m_offset;
    }
}
