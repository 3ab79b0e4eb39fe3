/// <summary>Authored data that can validate itself. Called by the content check for every object in a file.</summary>
public interface IValidatable
{
    void Check(ContentReport report);
}

public sealed class ContentException(string message) : Exception(message);

/// <summary>Collects the errors in authored data, with the file and field of each.</summary>
public sealed class ContentReport(ITemplateSource templates)
{
    private readonly Dictionary<object, ContentPlace> m_places = new(ReferenceEqualityComparer.Instance);
    private readonly List<string> m_errors = [];

    /// <summary>The templates, for checks that need to follow a reference.</summary>
    public ITemplateSource Templates => templates;

    public IReadOnlyList<string> Errors => m_errors;

    /// <param name="culprit">The template with the error, or an object inside one.</param>
    public void Error(object culprit, string field, string why)
    {
        if (!m_places.TryGetValue(culprit, out var place))
            place = new(culprit is TemplateObject template ? template.ContentPath : culprit.GetType().Name, "");
        Error(place.Member(field), why);
    }

    /// <param name="file">The path below <c>content</c>, with its extension.</param>
    public void Error(string file, string why) => m_errors.Add($"content/{file}: {why}");

    internal void Error(ContentPlace place, string why) => m_errors.Add($"{place}: {why}");

    internal void Remember(object made, ContentPlace place) => m_places[made] = place;
}

/// <summary>A field in a content file, such as "m_steps[2].m_reward" in "boards/candle-row".</summary>
public readonly record struct ContentPlace(string File, string Field)
{
    public ContentPlace Member(string name) => new(File, Field == "" || name == "" ? Field + name : $"{Field}.{name}");

    public ContentPlace Item(object key) => new(File, $"{Field}[{key}]");

    public override string ToString() => Field == "" ? $"content/{File}.json" : $"content/{File}.json: {Field}";
}
