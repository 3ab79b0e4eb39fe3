/// <summary>Where templates come from: the client's cache, the service's catalogue, a test's dictionary.</summary>
public interface ITemplateSource
{
    /// <summary>Null for the id 0, an unknown id, and a template of another kind.</summary>
    T? Find<T>(int tid) where T : TemplateObject;
}
