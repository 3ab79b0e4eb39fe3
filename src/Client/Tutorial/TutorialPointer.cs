namespace MORV.Client;

/// <summary>Keeps an arrow or message of a tutorial at its target, which moves when the window is resized.</summary>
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

    /// <summary>A child moves along by itself, and a message that avoids covering others has found its own position.</summary>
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
