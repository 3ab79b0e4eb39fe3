namespace MORV.Client;

/// <summary>Provides the lists from which the arguments of commands are chosen.</summary>
public static class CSRParameterHelpers
{
    /// <summary>The templates that the console's configuration lists for exactly this type, in its order.</summary>
    public static List<TemplateObject> FindAllTemplates(Type? type) =>
    [
        .. (CSRCommandSettings.Current?.TemplatesByType(type) ?? []).Select(info => AssetCacher.Instance.CacheAsset<TemplateObject>(info.TID))
            .OfType<TemplateObject>(),
    ];

    /// <summary>Requests a list from a service, once.</summary>
    /// <param name="routine">The last value that it yields is the list.</param>
    public sealed class ServiceCall(IEnumerator? routine)
    {
        private readonly IEnumerator? m_routine = routine;
        private RoutineWithData? m_routineWithData;

        /// <summary>The last value that the routine yielded; null until the call is over.</summary>
        public object? Result { get; private set; }

        [PublicAPI]
        public void Reset()
        {
            m_routineWithData = null;
            Result = null;
        }

        public IEnumerator Run(Action? onComplete)
        {
            m_routineWithData = new(m_routine);
            yield return m_routineWithData.Handle;
            Result = m_routineWithData.Result;
            onComplete?.Invoke();
        }

        /// <summary>Runs a routine, and keeps the last value that it yielded.</summary>
        public sealed class RoutineWithData
        {
            private readonly IEnumerator? m_target;

            public RoutineWithData(IEnumerator? target)
            {
                m_target = target;
                if (target is not null)
                    Handle = Runnable.Run(Run(), nameof(RoutineWithData));
            }

            /// <summary>Null if there is nothing to wait for.</summary>
            public Routine? Handle { get; }

            public object? Result { get; private set; }

            public IEnumerator Run()
            {
                while (m_target?.MoveNext() == true)
                {
                    Result = m_target.Current;

                    // A lazily evaluated list can look like a routine, and would then be run as one.
                    yield return Result is IEnumerable ? null : Result;
                }
            }
        }
    }
}
