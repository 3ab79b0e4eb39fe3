/// <summary>Authored data that can tell what is wrong with it. The content check asks everything that a file holds.</summary>
public interface IValidatable
{
    void Check(ContentReport report);
}

public sealed class ContentException(string message) : Exception(message);

/// <summary>Collects the mistakes in authored data, each with its file and field.</summary>
public sealed class ContentReport(ITemplateSource templates)
{
    private readonly Dictionary<object, ContentPlace> m_places = new(ReferenceEqualityComparer.Instance);
    private readonly List<string> m_errors = [];

    /// <summary>For checks that follow a reference.</summary>
    public ITemplateSource Templates => templates;

    public IReadOnlyList<string> Errors => m_errors;

    /// <param name="culprit">A template, or anything inside one.</param>
    public void Error(object culprit, string field, string why)
    {
        if (!m_places.TryGetValue(culprit, out var place))
            place = new(culprit is TemplateObject template ? template.ContentPath : culprit.GetType().Name, "");
        Error(place.Member(field), why);
    }

    /// <param name="file">With its folders below <c>content</c> and its extension.</param>
    public void Error(string file, string why) => m_errors.Add($"content/{file}: {why}");

    internal void Error(ContentPlace place, string why) => m_errors.Add($"{place}: {why}");

    internal void Remember(object made, ContentPlace place) => m_places[made] = place;
}

/// <summary>A field in a file: "m_steps[2].m_reward" of "boards/candle-row".</summary>
public readonly record struct ContentPlace(string File, string Field)
{
    public ContentPlace Member(string name) => new(File, Field == "" || name == "" ? Field + name : $"{Field}.{name}");

    public ContentPlace Item(object key) => new(File, $"{Field}[{key}]");

    public override string ToString() => Field == "" ? $"content/{File}.json" : $"content/{File}.json: {Field}";
}
