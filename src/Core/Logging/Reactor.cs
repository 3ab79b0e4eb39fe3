using System.Collections.Concurrent;
using System.Collections.Immutable;

public static partial class log
{
    /// <summary>A sink of the log. It is registered when it is created, and receives lines while it is active.</summary>
    public abstract class Reactor : IDisposable
    {
        private static readonly char[] sm_separators = [',', ';', '|', ' '];

        private readonly ConcurrentDictionary<string, LogLevel> m_filters = [];
        private readonly int m_id = GetNextID();
        private volatile bool m_active;

        protected Reactor(string name, LogLevel defaultTriggerLevel)
        {
            Name = name;
            DefaultTriggerLevel = defaultTriggerLevel;
            // Lines that a sink logs about itself would cause an endless loop.
            AddFilter(name, LogLevel.None);
            ImmutableInterlocked.Update(ref sm_reactors, all => all.Add(this));
        }

        public string Name { get; }

        /// <summary>The minimum level for subsystems without a filter in this sink.</summary>
        public LogLevel DefaultTriggerLevel { get; set; }

        public virtual bool IsSupported => true;

        /// <summary>Stops the sink's routines when it is deactivated. Only set by the game, as other programs have no routines.</summary>
        public Action? StopRoutines { get; set; }

        public static void UninstallAll()
        {
            foreach (var reactor in Reactors)
                reactor.Uninstall();
        }

        /// <returns>Whether the sink works at the moment. It is active in any case.</returns>
        public bool Activate()
        {
            m_active = true;
            return OnActivate();
        }

        public bool Deactivate()
        {
            StopRoutines?.Invoke();
            m_active = false;
            return OnDeactivate();
        }

        public void Uninstall()
        {
            Deactivate();
            ImmutableInterlocked.Update(ref sm_reactors, all => all.Remove(this));
        }

        public void Dispose() => Uninstall();

        public void AddFilter(string subsystem, LogLevel level) => m_filters[subsystem] = level;

        /// <summary>Sets the filter of these subsystems. <see cref="LogLevel.All"/> removes it.</summary>
        public void AddFilter(LogLevel level, params LogSubSystem?[] subsystems)
        {
            foreach (var subsystem in subsystems.OfType<LogSubSystem>())
            {
                if (level == LogLevel.All)
                    RemoveFilter(subsystem.Name);
                else
                    AddFilter(subsystem.Name, level);
            }
        }

        public void AddFilterList(string subsystems, LogLevel level) =>
            Array.ForEach(ParseFilterList(subsystems), name => AddFilter(name, level));

        public void RemoveFilter(string subsystem) => m_filters.TryRemove(subsystem, out _);

        [PublicAPI]
        public void RemoveFilter(params LogSubSystem?[] subsystems) => AddFilter(LogLevel.All, subsystems);

        [PublicAPI]
        public void RemoveFilterList(string subsystems) => Array.ForEach(ParseFilterList(subsystems), RemoveFilter);

        [PublicAPI]
        public void RemoveAllFilters() => m_filters.Clear();

        public bool CheckIfEligible(LogLevel level, string subsystem) =>
            m_active && IsSupported && level >= (FilterOf(subsystem) ?? DefaultTriggerLevel);

        public override int GetHashCode() => m_id;

        internal LogLevel? FilterOf(string subsystem) => m_filters.TryGetValue(subsystem, out var level) ? level : null;

        /// <summary>Writes a line. Called on the thread that has logged it.</summary>
        public abstract void Write(LogRecord record);

        protected virtual bool OnActivate() => true;

        protected virtual bool OnDeactivate() => true;

        private static string[] ParseFilterList(string names) => names.Split(sm_separators, StringSplitOptions.RemoveEmptyEntries);
    }
}
