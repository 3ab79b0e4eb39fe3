namespace MORV.Client;

/// <summary>Where the parameters of commands get their lists from.</summary>
public static class CSRParameterHelpers
{
    /// <summary>The templates that the console's configuration lists for exactly this type, in its order.</summary>
    public static List<TemplateObject> FindAllTemplates(Type? type) =>
    [
        .. (CSRCommandSettings.Current?.TemplatesByType(type) ?? []).Select(info => AssetCacher.Instance.CacheAsset<TemplateObject>(info.TID))
            .OfType<TemplateObject>(),
    ];

    /// <summary>Asks a service for a list, once.</summary>
    /// <param name="routine">Yields the list last, after whatever it waits for.</param>
    public sealed class ServiceCall(IEnumerator? routine)
    {
        private readonly IEnumerator? m_routine = routine;
        private RoutineWithData? m_routineWithData;

        /// <summary>What the routine yielded last. Null until the call is over.</summary>
        public object? Result { get; private set; }

        public void Reset() => (m_routineWithData, Result) = (null, null);

        public IEnumerator Run(Action? onComplete)
        {
            m_routineWithData = new(m_routine);
            yield return m_routineWithData.Handle;
            Result = m_routineWithData.Result;
            onComplete?.Invoke();
        }

        /// <summary>Runs a routine, and remembers what it yields.</summary>
        public sealed class RoutineWithData
        {
            private readonly IEnumerator? m_target;

            public RoutineWithData(IEnumerator? target)
            {
                m_target = target;
                if (target is not null)
                    Handle = Runnable.Run(Run(), nameof(RoutineWithData));
            }

            /// <summary>Null: there is nothing to wait for.</summary>
            public Routine? Handle { get; }

            public object? Result { get; private set; }

            public IEnumerator Run()
            {
                while (m_target?.MoveNext() == true)
                {
                    Result = m_target.Current;

                    // A list that is worked out late is a routine too, and would be run through.
                    yield return Result is IEnumerable ? null : Result;
                }
            }
        }
    }
}
