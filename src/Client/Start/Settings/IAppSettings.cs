namespace MORV.Client;

/// <summary>A group of named values that ships with the game. Its class has a static <c>Prefix</c>, which its full keys begin with.</summary>
public interface IAppSettings
{
    string GroupName { get; }

    /// <summary>It was loaded to its end.</summary>
    bool IsValid { get; }

    /// <summary>Empty for a name that it doesn't have.</summary>
    string this[string key] { get; }

    void Load();

    /// <summary>Adds its values under their full keys: prefix, dot and name.</summary>
    void PopulateDictionary(IDictionary<string, string> table);
}
