using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>Templates that a test creates by itself.</summary>
/// <param name="fallback">The source of all other templates, usually <see cref="TestContent.Library"/>.</param>
public sealed class TestTemplates(ITemplateSource? fallback = null) : ITemplateSource
{
    private readonly Dictionary<int, TemplateObject> m_templates = [];

    public AssetLoader Loader => new(this);

    /// <summary>Adds a template, and gives it an id unless it has one.</summary>
    public T Add<T>(T template, int id = 0) where T : TemplateObject
    {
        if (id != 0 || template.IsNull())
            template.Identify(id != 0 ? id : tid.Of(NextPath), NextPath);
        m_templates[template.TID] = template;
        return template;
    }

    /// <summary>Adds a template as if the text were a file in <c>content</c>. With a path, other templates can refer to it.</summary>
    public T Read<T>(string json, string? path = null) where T : TemplateObject
    {
        var read = new TemplateReader(TestContent.Library.Index).Read(JObject.Parse(json), path ?? NextPath, typeof(T));
        read.ForEach(template => Add(template));
        return (T)read[^1];
    }

    public T? Find<T>(int tid) where T : TemplateObject => m_templates.TryGetValue(tid, out var own) ? own as T : fallback?.Find<T>(tid);

    private string NextPath => $"test/{m_templates.Count}";
}
