/// <summary>How rules turn an id into a template.</summary>
public sealed class AssetLoader(ITemplateSource source) : ITemplateSource
{
    /// <summary>Null for the id 0, an unknown id, and a template of another kind.</summary>
    public T? LoadAsset<T>(int tid) where T : TemplateObject => tid == 0 ? null : source.Find<T>(tid);

    /// <summary>For a reference that the content check vouches for.</summary>
    public T Require<T>(int tid) where T : TemplateObject =>
        LoadAsset<T>(tid) ?? throw new ContentException($"no {typeof(T).Name} has the id {(uint)tid}");

    T? ITemplateSource.Find<T>(int tid) where T : class => LoadAsset<T>(tid);
}
