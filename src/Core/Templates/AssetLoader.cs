/// <summary>Lets the rules load templates by their ids.</summary>
/// <param name="segments">The names of the segments that it was created for. They don't change what it loads.</param>
public sealed class AssetLoader(ITemplateSource source, IReadOnlyList<string>? segments = null) : ITemplateSource
{
    public IReadOnlyList<string>? Segments => segments;

    /// <summary>Returns the template. Null if the id is 0 or unknown, or if the template has another type.</summary>
    public T? LoadAsset<T>(int tid) where T : TemplateObject => tid == 0 ? null : source.Find<T>(tid);

    /// <summary>Returns a template that must exist. For references that the content check guarantees.</summary>
    public T Require<T>(int tid) where T : TemplateObject =>
        LoadAsset<T>(tid) ?? throw new ContentException($"no {typeof(T).Name} has the id {(uint)tid}");

    T? ITemplateSource.Find<T>(int tid) where T : class => LoadAsset<T>(tid);
}
