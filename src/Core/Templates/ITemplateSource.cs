/// <summary>A source of templates: the client's cache, the service's catalogue, or a dictionary in a test.</summary>
public interface ITemplateSource
{
    /// <summary>Returns the template. Null if the id is 0 or unknown, or if the template has another type.</summary>
    T? Find<T>(int tid) where T : TemplateObject;
}
