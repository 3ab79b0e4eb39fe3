using System.Globalization;
using System.Reflection;

namespace MORV.Client;

/// <summary>
/// The values that ship with the game. A full key consists of a group's prefix, a dot and a name, such as "proj.PackageName". Each class
/// that implements <see cref="IAppSettings"/> is a group, and is found automatically.
/// </summary>
public sealed class ApplicationSettings : Singleton<ApplicationSettings>
{
    private const string REFLECTION_FILE = "ApplicationSettingsTypes";

    private readonly Dictionary<string, IAppSettings> m_allSettings = [];

    /// <summary>Null if there is no such group.</summary>
    public string? this[string key] => GetValue<string>(key);

    public static bool IsAppSetting(Type type) => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IAppSettings));

    /// <summary>Splits a key at its last dot, because a prefix may contain dots.</summary>
    /// <returns>False if there is no dot. Both texts are empty then.</returns>
    public static bool ExtractGroupAndName(string key, out string group, out string name)
    {
        var dot = key.LastIndexOf('.');
        (group, name) = dot < 0 ? ("", "") : (key[..dot], key[(dot + 1)..]);
        return dot >= 0;
    }

    public void Reload() => Reload(ReflectionFile.LoadTypes(REFLECTION_FILE, IsAppSetting));

    public IAppSettings? GetSettingInstance(string prefix) => m_allSettings.GetValueOrDefault(prefix);

    public T? GetSettingInstance<T>(string prefix) where T : class, IAppSettings => GetSettingInstance(prefix) as T;

    [PublicAPI]
    public List<IAppSettings> GetAllSettingsObjects() => [.. m_allSettings.Values];

    [PublicAPI]
    public bool ValidateSettings() => m_allSettings.Values.All(group => group.IsValid);

    [PublicAPI]
    public void PopulateDictionary(IDictionary<string, string> table)
    {
        foreach (var group in m_allSettings.Values)
            group.PopulateDictionary(table);
    }

    /// <inheritdoc cref="GetValue{T}(string, string)"/>
    public T? GetValue<T>(string key) => ExtractGroupAndName(key, out var group, out var name) ? GetValue<T>(group, name) : default;

    /// <summary>Returns a text, a flag, a number or an enum value. If there is no such group, returns the type's default.</summary>
    /// <exception cref="FormatException">The value isn't a flag or number, or the group doesn't have the name.</exception>
    public T? GetValue<T>(string group, string name) => GetSettingInstance(group)?[name] switch
    {
        null => default,
        var text when typeof(T).IsEnum => (T)Enum.Parse(typeof(T), text),
        var text => (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture),
    };

    /// <inheritdoc cref="SetValue{T}(string, string, T)"/>
    [PublicAPI]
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

    /// <summary>If two groups have the same prefix, the first one is used, or its subclass.</summary>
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
