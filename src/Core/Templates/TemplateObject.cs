using Newtonsoft.Json;

/// <summary>An object that can be found by its id.</summary>
[PublicAPI]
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

/// <summary>Authored data from a file in <c>content</c>. Shared by all players, so it must not change after it was loaded.</summary>
[Tagged]
public abstract class TemplateObject : ITemplate, IValidatable
{
    [JsonIgnore]
    public int TID { get; private set; }

    /// <summary>The path of its file, such as "heroes/maud-lanternhand".</summary>
    [JsonIgnore]
    public string ContentPath { get; private set; } = "";

    public string name => ContentPath[(ContentPath.LastIndexOf('/') + 1)..];

    public uint UTID => (uint)TID;

    public static bool IsNull(TemplateObject? template) => template is null || template.IsNull();

    public bool IsNull() => tid.IsNull(TID);

    public string GetTIDWithPrefix() => tid.GetTIDWithPrefix(TID);

    public override string ToString() => tid.ToString(TID);

    /// <summary>Sets the id and path. Called once, when the template is loaded or created.</summary>
    public void Identify(int id, string path)
    {
        TID = id;
        ContentPath = path;
    }

    /// <summary>Removes the id. Like <see cref="Generate"/> only for editors, because loaded templates keep their id.</summary>
    public void Clear() => TID = tid.NULL;

    /// <summary>Assigns a new random id.</summary>
    public void Generate() => TID = tid.GenerateTemplateID();

    public virtual void Check(ContentReport report)
    {
    }
}
