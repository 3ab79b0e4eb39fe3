namespace MORV.Client;

/// <summary>A group of named values that ships with the game. The class must have a static <c>Prefix</c>, with which its full keys begin.</summary>
public interface IAppSettings
{
    [PublicAPI] string GroupName { get; }

    /// <summary>Whether it was loaded completely.</summary>
    bool IsValid { get; }

    /// <summary>Returns an empty text if there is no such name.</summary>
    string this[string key] { get; }

    void Load();

    /// <summary>Adds its values under their full keys: prefix, dot and name.</summary>
    void PopulateDictionary(IDictionary<string, string> table);
}
