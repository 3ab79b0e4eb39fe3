namespace MORV.Client;

public sealed partial class AudioManager
{
    private SoundListener? m_listener;

    /// <summary>Where sounds are heard from. Null if the scene has to provide the listener, but has none.</summary>
    public SoundListener? Listener => m_listener.OrNone() ?? CreateListener();

    /// <param name="parent">Null for a camera, or for the centre of the table if the settings forbid cameras.</param>
    public void AttachListener(SceneObject? parent = null)
    {
        if (Listener is not { } listener)
            return;
        if (parent is null && !m_settings.m_listenerMode.HasFlag(ListenerFlags.DONT_ATTACH_TO_CAMERA))
            parent = (Camera.Main ?? Scene.All<Camera>().FirstOrDefault())?.Owner;
        listener.Owner.SetParent(parent);
        listener.Owner.LocalPosition = Vector3.Zero;
    }

    private SoundListener? CreateListener()
    {
        var present = Scene.All<SoundListener>().FindAll(listener => listener.Enabled);
        if (!m_settings.m_listenerMode.HasFlag(ListenerFlags.MANAGE_LISTENER))
            return m_listener = present.FirstOrDefault();

        m_listener.OrNone()?.Owner.Destroy();
        present.ForEach(listener => listener.Destroy());
        m_listener = new SceneObject("Listener").Add<SoundListener>();
        if (m_settings.m_listenerMode.HasFlag(ListenerFlags.FIXED_ORIENTATION_LISTENER))
            m_listener.Owner.Add<FixedOrientationListenerController>().SetFixedOrientation(m_settings.m_fixedListenerOrientation);
        AttachListener();
        return m_listener;
    }
}
