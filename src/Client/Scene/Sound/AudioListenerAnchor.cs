namespace MORV.Client;

/// <summary>Carries the listener, and moves with the <see cref="AudioListenerFollowObject"/> that has the highest priority.</summary>
public sealed class AudioListenerAnchor : Component
{
    /// <summary>In the order in which they became active.</summary>
    private static readonly List<AudioListenerFollowObject> sm_followObjects = [];

    private AudioListenerFollowObject? m_currentFollowObject;

    static AudioListenerAnchor() => AppStatics.OnReset(() =>
    {
        sm_followObjects.Clear();
        FollowObjectsChanged = null;
    });

    public static event Action? FollowObjectsChanged;

    public SceneObject ObjectTransform => Owner;

    public static void AddFollowObject(AudioListenerFollowObject followObject)
    {
        if (sm_followObjects.Contains(followObject))
            return;
        sm_followObjects.Add(followObject);
        FollowObjectsChanged?.Invoke();
    }

    public static void RemoveFollowObject(AudioListenerFollowObject followObject)
    {
        if (sm_followObjects.Remove(followObject))
            FollowObjectsChanged?.Invoke();
    }

    protected override void OnActivated()
    {
        Listen(typeof(AudioListenerAnchor), nameof(FollowObjectsChanged), DropFollowObject);
        DropFollowObject();
    }

    protected override void OnLateUpdate()
    {
        // Each scene has a new listener, which must be attached here.
        if (AudioManager.OrNone is { Listener: { } listener } manager && listener.Owner.Parent != Owner)
            manager.AttachListener(Owner);

        if (m_currentFollowObject is null && sm_followObjects.Count > 0)
        {
            m_currentFollowObject = sm_followObjects.MaxBy(followObject => followObject.Priority)!;
            m_currentFollowObject.StartFollow(this);
        }
        m_currentFollowObject?.UpdateAnchorPosition(this);
    }

    private void DropFollowObject() => m_currentFollowObject = null;
}
