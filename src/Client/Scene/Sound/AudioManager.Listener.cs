namespace MORV.Client;

public sealed partial class AudioManager
{
    private Ear? m_listener;

    /// <summary>Where sounds are heard from. Null: the scene is to bring one, and has none.</summary>
    public Ear? Listener => m_listener.OrNone() ?? CreateListener();

    /// <param name="parent">Null: a camera, unless the settings forbid it; else the middle of the table.</param>
    public void AttachListener(SceneObject? parent = null)
    {
        if (Listener is not { } listener)
            return;
        if (parent is null && !m_settings.m_listenerMode.HasFlag(ListenerFlags.DONT_ATTACH_TO_CAMERA))
            parent = (Camera.Main ?? Scene.All<Camera>().FirstOrDefault())?.Owner;
        listener.Owner.SetParent(parent);
        listener.Owner.LocalPosition = Vector3.Zero;
    }

    private Ear? CreateListener()
    {
        var present = Scene.All<Ear>().FindAll(ear => ear.Enabled);
        if (!m_settings.m_listenerMode.HasFlag(ListenerFlags.MANAGE_LISTENER))
            return m_listener = present.FirstOrDefault();

        m_listener.OrNone()?.Owner.Destroy();
        present.ForEach(ear => ear.Destroy());
        m_listener = new SceneObject("Listener").Add<Ear>();
        if (m_settings.m_listenerMode.HasFlag(ListenerFlags.FIXED_ORIENTATION_LISTENER))
            m_listener.Owner.Add<FixedOrientationListenerController>().SetFixedOrientation(m_settings.m_fixedListenerOrientation);
        AttachListener();
        return m_listener;
    }
}
