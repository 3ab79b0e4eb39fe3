using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

public abstract partial class Component
{
    private static readonly ConcurrentDictionary<(Type Class, string Name), EventInfo> sm_events = [];

    private List<Subscription>? m_subscriptions;

    /// <summary>
    /// Subscribes to an event until this component is deactivated or destroyed. Repeating a subscription has no effect. Example:
    /// <c>Listen(session, nameof(session.OnChanged), Refresh)</c>.
    /// </summary>
    /// <param name="source">The object that has the event, or the class for a static event. If null, nothing happens.</param>
    /// <exception cref="ArgumentException">The source has no such event, or the handler doesn't match it.</exception>
    protected void Listen(object? source, string eventName, Delegate handler)
    {
        if (source is null || m_isBeingDestroyed)
            return;
        var heard = sm_events.GetOrAdd((source as Type ?? source.GetType(), eventName), FindEvent);
        if (!heard.EventHandlerType!.IsInstanceOfType(handler))
            handler = Delegate.CreateDelegate(heard.EventHandlerType, handler.Target, handler.Method);

        var subscription = new Subscription(source is Type ? null : source, heard, handler);
        if ((m_subscriptions ??= []).Contains(subscription))
            return;
        heard.AddMethod!.Invoke(subscription.Source, [handler]);
        m_subscriptions.Add(subscription);
    }

    /// <summary>Ends all subscriptions made with <see cref="Listen"/>, for example when the component gets something else to show.</summary>
    protected void StopListening()
    {
        if (m_subscriptions is null)
            return;
        foreach (var (source, heard, handler) in m_subscriptions)
            heard.RemoveMethod!.Invoke(source, [handler]);
        m_subscriptions.Clear();
    }

    private static EventInfo FindEvent((Type Class, string Name) wanted)
    {
        const BindingFlags ANY = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static
            | BindingFlags.FlattenHierarchy;
        return wanted.Class.GetEvent(wanted.Name, ANY) ?? throw new ArgumentException($"{wanted.Class.Name} has no event {wanted.Name}");
    }

    private readonly record struct Subscription(object? Source, EventInfo Event, Delegate Handler);
}
