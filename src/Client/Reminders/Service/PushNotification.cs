using Newtonsoft.Json;

namespace Platform.PushNotifications;

/// <summary>The text of one reminder.</summary>
public sealed class PushNotification : FoldoutAutoProperty
{
    private readonly LocalizationText m_title = new(), m_body = new();

    public LocalizationText Title => m_title;
    public LocalizationText Body => m_body;
}

/// <summary>Messages that take turns: each reminder gets the next one, even after a restart.</summary>
[JsonObject]
public abstract class NotificationCollection<T> : FoldoutAutoProperty, IReadOnlyList<T> where T : class
{
    private readonly List<T> m_notifications = [];

    /// <summary>The key under which the device remembers which message was used last.</summary>
    private readonly string m_collectionID = "";

    public string CollectionID => m_collectionID;
    public int Count => m_notifications.Count;

    /// <summary>Moves on to the next message and returns it. Null if there are none.</summary>
    public T? Next
    {
        get
        {
            if (Count == 0)
                return null;
            var index = PushNotificationManager.Instance.LoadCollectionIndex(m_collectionID) + 1;
            index = index >= 0 && index < Count ? index : 0;
            PushNotificationManager.Instance.SaveCollectionIndex(m_collectionID, index);
            return this[index];
        }
    }

    public T this[int index] => m_notifications[index];

    public IEnumerator<T> GetEnumerator() => m_notifications.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public sealed class PushNotificationCollection : NotificationCollection<PushNotification>;

/// <summary>A read-only view of a <see cref="NotificationCollection{T}"/>.</summary>
public sealed class ReadOnlyNotificationCollection<T>(NotificationCollection<T> collection) : IReadOnlyList<T> where T : class
{
    private readonly NotificationCollection<T> m_collection = collection;

    public string CollectionID => m_collection.CollectionID;
    public int Count => m_collection.Count;

    /// <inheritdoc cref="NotificationCollection{T}.Next"/>
    public T? Next => m_collection.Next;

    public T this[int index] => m_collection[index];

    public IEnumerator<T> GetEnumerator() => m_collection.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
