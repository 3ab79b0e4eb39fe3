using Newtonsoft.Json;

/// <summary>What can be asked for by id.</summary>
public interface ITemplate
{
    string name { get; }
    int TID { get; }
    uint UTID => (uint)TID;

    bool IsNull() => tid.IsNull(TID);

    string GetTIDWithPrefix() => tid.GetTIDWithPrefix(TID);

    void Clear();

    void Generate();
}

/// <summary>Authored data: one file in <c>content</c>. All players share it, so it never changes once it is loaded.</summary>
[Tagged]
public abstract class TemplateObject : ITemplate, IValidatable
{
    [JsonIgnore]
    public int TID { get; private set; }

    /// <summary>Where it is written: "heroes/maud-lanternhand".</summary>
    [JsonIgnore]
    public string ContentPath { get; private set; } = "";

    public string name => ContentPath[(ContentPath.LastIndexOf('/') + 1)..];

    public uint UTID => (uint)TID;

    public static bool IsNull(TemplateObject? template) => template is null || template.IsNull();

    public bool IsNull() => tid.IsNull(TID);

    public string GetTIDWithPrefix() => tid.GetTIDWithPrefix(TID);

    public override string ToString() => tid.ToString(TID);

    /// <summary>Called once, by whoever loads or makes it.</summary>
    public void Identify(int id, string path) => (TID, ContentPath) = (id, path);

    /// <summary>For an editor, like <see cref="Generate"/>: a loaded template keeps its id.</summary>
    public void Clear() => TID = tid.NULL;

    /// <summary>Gives it a new id by chance.</summary>
    public void Generate() => TID = tid.GenerateTemplateID();

    public virtual void Check(ContentReport report)
    {
    }
}
