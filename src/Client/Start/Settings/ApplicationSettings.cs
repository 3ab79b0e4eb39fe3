using System.Globalization;
using System.Reflection;

namespace MORV.Client;

/// <summary>
/// The values that ship with the game, by their full keys: a group's prefix, a dot and a name, as "proj.PackageName". A class that
/// implements <see cref="IAppSettings"/> is a group; adding it is all it takes.
/// </summary>
public sealed class ApplicationSettings : Singleton<ApplicationSettings>
{
    private const string REFLECTION_FILE = "ApplicationSettingsTypes";

    private readonly Dictionary<string, IAppSettings> m_allSettings = [];

    /// <summary>Null: there is no such group.</summary>
    public string? this[string key] => GetValue<string>(key);

    public static bool IsAppSetting(Type type) => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IAppSettings));

    /// <summary>Splits at the last dot: a prefix may have dots of its own.</summary>
    /// <returns>False, and two empty texts, for a key without one.</returns>
    public static bool ExtractGroupAndName(string key, out string group, out string name)
    {
        var dot = key.LastIndexOf('.');
        (group, name) = dot < 0 ? ("", "") : (key[..dot], key[(dot + 1)..]);
        return dot >= 0;
    }

    public void Reload() => Reload(ReflectionFile.LoadTypes(REFLECTION_FILE, IsAppSetting));

    public IAppSettings? GetSettingInstance(string prefix) => m_allSettings.GetValueOrDefault(prefix);

    public T? GetSettingInstance<T>(string prefix) where T : class, IAppSettings => GetSettingInstance(prefix) as T;

    public List<IAppSettings> GetAllSettingsObjects() => [.. m_allSettings.Values];

    public bool ValidateSettings() => m_allSettings.Values.All(group => group.IsValid);

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        foreach (var group in m_allSettings.Values)
            group.PopulateDictionary(table);
    }

    /// <inheritdoc cref="GetValue{T}(string, string)"/>
    public T? GetValue<T>(string key) => ExtractGroupAndName(key, out var group, out var name) ? GetValue<T>(group, name) : default;

    /// <summary>As a text, a flag, a number or a member of an enumeration. Where there is no such group: the type's default.</summary>
    /// <exception cref="FormatException">The value is no flag or number, also because the group lacks the name.</exception>
    public T? GetValue<T>(string group, string name) => GetSettingInstance(group)?[name] switch
    {
        null => default,
        var text when typeof(T).IsEnum => (T)Enum.Parse(typeof(T), text),
        var text => (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture),
    };

    /// <inheritdoc cref="SetValue{T}(string, string, T)"/>
    public void SetValue<T>(string key, T value)
    {
        if (ExtractGroupAndName(key, out var group, out var name))
            SetValue(group, name, value);
    }

    /// <summary>Does nothing unless the group is an <see cref="IMutableAppSettings"/>.</summary>
    public void SetValue<T>(string group, string name, T value)
    {
        if (GetSettingInstance(group) is IMutableAppSettings mutable)
            mutable[name] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Of two groups with one prefix the first counts, or its subclass.</summary>
    internal void Reload(IEnumerable<Type> groups)
    {
        const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;
        m_allSettings.Clear();
        foreach (var type in groups)
        {
            if (type.GetProperty("Prefix", STATICS)?.GetValue(null) is not string { Length: > 0 } prefix || m_allSettings.ContainsKey(prefix))
                continue;
            var group = (IAppSettings)(CoreManagers.InstanceOf(type) ?? Activator.CreateInstance(type.FindDerivedType())!);
            group.Load();
            m_allSettings[prefix] = group;
        }
    }

    protected override void OnCreateInstance() => Reload();
}
