namespace MORV.Client;

/// <summary>One of several values. The typed word needn't be exact: the closest value is used.</summary>
public abstract class CSRParameterEnumerable : CSRParameter, ICSRParameterDropDown
{
    protected const string CLOSEST_IS_USED = "No match is found. An item with closest input is used instead.";

    private List<CSRParameterValue>? m_values;

    /// <summary>Whether a list has been loaded.</summary>
    public bool HasValues => m_values is not null;

    /// <summary>Whether the list has to be loaded before a line is run, because there is none yet or it may be out of date.</summary>
    public virtual bool NeedsRefresh => !HasValues;

    public virtual int Count => m_values?.Count ?? 0;

    public virtual IEnumerable<CSRParameterValue> Values => m_values ?? [];

    /// <summary>
    /// The entry that was picked from the list for the line that is being typed. If several entries have the same argument, it decides
    /// which of them is meant.
    /// </summary>
    public CSRParameterValue? Picked { get; set; }

    public virtual CSRParameterValue? Value(object? value) => Values.LastOrDefault(listed => Equals(listed.Value, value));

    public virtual CSRParameterValue? IndexedValue(int index) => index >= 0 ? Values.ElementAtOrDefault(index) : null;

    public virtual bool TryGetIndex(CSRParameterValue value, out int index)
    {
        index = m_values?.FindIndex(listed => Equals(listed.Value, value.Value) && listed.Label == value.Label) ?? -1;
        return index >= 0;
    }

    /// <summary>Reloads the list. If its source fails, the old list is kept.</summary>
    public abstract void Refresh(Action<string>? callback);

    public override CSRParameterValue? RandomValue() => Count == 0 ? null : IndexedValue(VisualRandom.Shared.Next(Count));

    /// <summary>The default that the parameter declares, or otherwise the first entry.</summary>
    public override CSRParameterValue? DefaultValue() => ParamInfo is null ? null
        : (ParamInfo.HasDefaultValue ? Value(ParamInfo.DefaultValue) : null) ?? IndexedValue(0);

    public sealed override CSRParameterValue? ArgumentValue(string text, out string error, out string warning)
    {
        warning = "";
        if (text.Length == 0)
            error = "Parameter was null or empty.";
        else if (IsBound(out error) && !HasValues)
            error = "No values to search.";
        if (error.Length > 0)
            return null;
        return Picked is { } picked && picked.IsMeantBy(text) && TryGetIndex(picked, out _) ? picked : Match(text, out warning);
    }

    /// <summary>
    /// Returns the entry with exactly this argument, otherwise the shortest label that begins with the text, otherwise the shortest one
    /// that contains it, and otherwise the closest one.
    /// </summary>
    protected virtual CSRParameterValue? Match(string text, out string warning)
    {
        warning = "";
        if ((Values.FirstOrDefault(listed => listed.IsMeantBy(text))
            ?? Values.FirstOrDefault(listed => listed.IsMeantBy(text, StringComparison.OrdinalIgnoreCase))) is { } exact)
        {
            return exact;
        }

        var labelled = Values.Where(listed => listed.Label.Length > 0).ToList();
        if ((Shortest(labelled.Where(listed => PlaceIn(listed.Label, text) == 0))
            ?? Shortest(labelled.Where(listed => PlaceIn(listed.Label, text) > 0))) is { } near)
        {
            return near;
        }
        warning = CLOSEST_IS_USED;
        return Closest(labelled, listed => TextOverlap.Of(listed.Label, text), listed => listed.Label);
    }

    protected static int PlaceIn(string label, string text) => label.IndexOf(text, StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns the value with the most letters in common. Among equals, the one with the shortest name wins, then the first.</summary>
    protected static CSRParameterValue? Closest(
        IEnumerable<CSRParameterValue> values, Func<CSRParameterValue, int> overlap, Func<CSRParameterValue, string> name) =>
        values.Where(listed => overlap(listed) > 0).OrderByDescending(overlap).ThenBy(listed => name(listed).Length).FirstOrDefault();

    /// <summary>Stores a list of values. A list that contains null is ignored.</summary>
    /// <returns>Whether there was a list at all.</returns>
    protected bool CacheValues(IEnumerable? values)
    {
        var listed = values?.Cast<object?>().ToList();
        if (listed is not null && !listed.Contains(null))
            m_values = listed.ConvertAll(value => value as CSRParameterValue ?? new(value));
        return listed is not null;
    }

    private static CSRParameterValue? Shortest(IEnumerable<CSRParameterValue> values) => values.MinBy(listed => listed.Label.Length);
}
