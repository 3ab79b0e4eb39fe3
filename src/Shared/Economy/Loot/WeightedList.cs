namespace MORV.Shared;

/// <summary>A list from which one entry is drawn. The higher an entry's weight, the more likely it is.</summary>
public sealed class WeightedList : PolymorphicListBase<WeightedList.Entry>, IValidatable
{
    [PublicAPI] public IReadOnlyList<Entry> Entries => this;

    /// <summary>Returns null if no entry is available.</summary>
    public Entry? Roll(EventParticipant participant, RandomGenerator random) => Roll(this, participant, random);

    public static Entry? Roll(IEnumerable<Entry?> entries, EventParticipant participant, RandomGenerator random)
    {
        List<ScaledEntry> flat = [];
        FlattenList(entries, flat, participant);
        return Roll(flat, random)?.BaseEntry;
    }

    /// <summary>Draws an item by weight. If there is only one, it is returned without using a random number.</summary>
    public static T? Roll<T>(IReadOnlyList<T?> list, RandomGenerator random, int ignoreIndex = -1) where T : class, IWeightedData
    {
        if (list.Count <= 1)
            return list.Count == 0 ? null : list[0];

        List<T> candidates = [.. list.Where((item, index) => index != ignoreIndex && item?.Weight > 0).OfType<T>()];
        if (candidates.Count == 0)
            return null;

        var rest = random.NextDouble() * candidates.Sum(item => (double)item.Weight);
        foreach (var item in candidates)
        {
            if (rest < item.Weight)
                return item;
            rest -= item.Weight;
        }
        return candidates[^1];
    }

    public void Check(ContentReport report)
    {
        if (Count > 0 && TrueForAll(static entry => entry is not { Weight: > 0 }))
            report.Error(this, "", "no entry has a weight above 0, so nothing is ever drawn");
    }

    /// <summary>Appends the available entries; nested ones share the weight of the entry that holds them.</summary>
    /// <param name="scale">The total to which the weights are scaled. If negative, they stay as they are.</param>
    public static void FlattenList(IEnumerable<Entry?> entries, List<ScaledEntry> flatList, EventParticipant participant,
        float scale = -1)
    {
        var total = ComputeAvailableWeight(entries, out var available, participant);
        var factor = scale < 0 ? 1 : scale / total;
        foreach (var entry in available)
        {
            if (entry is IWeightedDataNested nested)
                FlattenList(nested.NestedEntries, flatList, participant, factor * entry.Weight);
            else
                flatList.Add(new ScaledEntry(entry, factor));
        }
    }

    public static float ComputeAvailableWeight(IEnumerable<Entry?> entries, out List<Entry> available, EventParticipant participant)
    {
        available = [.. entries.OfType<Entry>().Where(entry => entry.IsAvailable(participant))];
        return available.Sum(entry => entry.Weight);
    }

    /// <summary>An entry that can be drawn.</summary>
    public class Entry : PolymorphicListEntry, IWeightedData
    {
        [DataSheetField] public float m_weight = 1;

        public float Weight => m_weight;

        /// <summary>Sets the weight. Use it only for entries that were created in code, because those in templates are shared.</summary>
        [PublicAPI]
        public void SetWeight(float weight) => m_weight = weight;

        /// <summary>Whether the entry can be drawn in this context.</summary>
        public virtual bool IsAvailable(EventParticipant participant) =>
            m_weight > 0
            && participant.GetDataByType<Validator>()?.Accepts(this, participant) != false
            && (this is not IWeightedDataNested nested || nested.NestedEntries.Any(entry => entry?.IsAvailable(participant) == true));
    }

    /// <summary>An entry with a factor for its weight, which results from the entries that contain it.</summary>
    public sealed record ScaledEntry(Entry BaseEntry, float Scale) : IWeightedData
    {
        public float Weight => BaseEntry.Weight * Scale;
    }

    /// <summary>Excludes entries from all draws when added to a participant.</summary>
    public sealed class Validator(Func<Entry, EventParticipant, bool> accepts) : EventData
    {
        public bool Accepts(Entry entry, EventParticipant participant) => accepts(entry, participant);
    }
}

/// <summary>Something that can be drawn by weight.</summary>
public interface IWeightedData
{
    float Weight { get; }
}

/// <summary>An entry that stands for a list of others.</summary>
public interface IWeightedDataNested
{
    IReadOnlyList<WeightedList.Entry?> NestedEntries { get; }
}

public static class RNGContainer_Extension
{
    /// <summary>Returns null if no entry was drawn, or if it is of another class.</summary>
    public static T? Roll<T>(this RNGContainer random, WeightedList? list, EventParticipant? participant)
        where T : WeightedList.Entry =>
        list is { Count: > 0 } && participant is not null ? list.Roll(participant, random.Logged()) as T : null;
}
