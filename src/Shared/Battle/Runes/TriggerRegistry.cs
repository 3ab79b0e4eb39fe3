namespace MORV.Shared;

/// <summary>The runes or the talents of a battle, grouped by the class of their trigger, and in the order of registration.</summary>
internal sealed class TriggerRegistry<T> where T : class
{
    private readonly Dictionary<Type, Listeners> m_byTrigger = [];

    public IEnumerable<T> All => m_byTrigger.Values.SelectMany(listeners => listeners.Items);

    /// <summary>PERF: filters <see cref="All"/> without allocating anything.</summary>
    public void CopyTo<TArgument>(List<T> found, TArgument argument, Func<T, TArgument, bool> test)
    {
        foreach (var listeners in m_byTrigger.Values)
        {
            foreach (var item in listeners.Items)
            {
                if (test(item, argument))
                    found.Add(item);
            }
        }
    }

    public void Add(RuneTrigger trigger, T item)
    {
        if (!m_byTrigger.TryGetValue(trigger.GetType(), out var listeners))
            m_byTrigger.Add(trigger.GetType(), listeners = new Listeners());
        listeners.Items.Add(item);
    }

    public void Remove(RuneTrigger trigger, T item) => m_byTrigger.GetValueOrDefault(trigger.GetType())?.Items.Remove(item);

    public void Clear() => m_byTrigger.Clear();

    /// <summary>Returns null if there are no listeners, or if this trigger is already firing, because a trigger never fires recursively.</summary>
    public Listeners? Find<TTrigger>() where TTrigger : RuneTrigger =>
        m_byTrigger.TryGetValue(typeof(TTrigger), out var listeners) && listeners is { Items.Count: > 0, IsFiring: false }
            ? listeners
            : null;

    public sealed class Listeners
    {
        public List<T> Items { get; } = [];
        public bool IsFiring { get; set; }

        /// <summary>PERF: the participant for firings that have no context of their own. It is reused.</summary>
        public EventParticipant? SharedParticipant { get; set; }

        public Firing Fire() => new(this);
    }

    /// <summary>Marks the trigger as firing until it is disposed, and enumerates those who were listening when it began.</summary>
    public readonly ref struct Firing
    {
        private readonly Listeners m_listeners;
        private readonly PooledList<T> m_items;

        public Firing(Listeners listeners)
        {
            m_listeners = listeners;
            m_items = PooledList<T>.CopyOf(listeners.Items);
            listeners.IsFiring = true;
        }

        public List<T>.Enumerator GetEnumerator() => m_items.GetEnumerator();

        public void Dispose()
        {
            m_listeners.IsFiring = false;
            m_items.Dispose();
        }
    }
}
