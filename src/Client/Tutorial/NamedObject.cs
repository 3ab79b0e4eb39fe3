using System.Globalization;
using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>
/// Gives its object a name by which tutorials can find it while it is visible. Rows that show one of many heroes or items append which one
/// they show.
/// </summary>
public sealed partial class NamedObject : Component
{
    /// <summary>The objects by name, in the order in which they were registered.</summary>
    private static readonly Dictionary<string, List<SceneObject>> sm_namedObjects = [];

    private static readonly Dictionary<string, string> sm_namesWithIDs = [];

    [FromLayout] private readonly string m_objectName = "";

    private string m_namePostfix = "";

    static NamedObject() => AppStatics.OnReset(sm_namedObjects.Clear);

    [GeneratedRegex(@"\{(.+?)\}")]
    private static partial Regex PathInBraces { get; }

    public string ObjectName => m_objectName + m_namePostfix;

    public string NamePostfix
    {
        get => m_namePostfix;
        set
        {
            if (IsLive)
                UnregisterObject();
            m_namePostfix = value;
            if (IsLive)
                RegisterObject();
        }
    }

    /// <summary>Returns the first visible object of that name, or null.</summary>
    /// <param name="name">A path in braces is replaced by its id: "Hero{heroes/ysk-of-the-long-grass}".</param>
    public static SceneObject? GetNamedObject(string? name)
    {
        if (string.IsNullOrEmpty(name) || !sm_namedObjects.TryGetValue(WithIDs(name), out var named))
            return null;
        foreach (var it in named)
        {
            if (it.Alive() && it.IsActiveInScene)
                return it;
        }
        return null;
    }

    public static void RegisterName(string name, SceneObject it)
    {
        if (!sm_namedObjects.TryGetValue(name, out var named))
            sm_namedObjects[name] = named = [];
        if (named.Contains(it))
            return;
        named.RemoveAll(other => !other.Alive());
        named.Add(it);
    }

    public static void UnregisterName(string name, SceneObject it)
    {
        if (!sm_namedObjects.TryGetValue(name, out var named))
            return;
        named.RemoveAll(other => other == it || !other.Alive());
        if (named.Count == 0)
            sm_namedObjects.Remove(name);
    }

    /// <summary>The object that gets the name: the owner, or the control around it if the owner is only an empty marker.</summary>
    private SceneObject Named => field ??=
        Owner.Children.Count == 0 && Owner.Get<Graphic>() is null && Owner.GetAbove<Control>() is { } control ? control.Owner : Owner;

    public void RegisterObject() => RegisterName(ObjectName, Named);

    public void UnregisterObject() => UnregisterName(ObjectName, Named);

    /// <summary>Registers a further name. It remains while the object is switched off, until it is unregistered.</summary>
    public void RegisterAdditionalName(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            RegisterName(name, Named);
    }

    public void UnregisterAdditionalName(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            UnregisterName(name, Named);
    }

    private static string WithIDs(string name)
    {
        if (!name.Contains('{'))
            return name;
        if (!sm_namesWithIDs.TryGetValue(name, out var written))
            written = sm_namesWithIDs[name] = PathInBraces.Replace(
                name, path => AssetFactory.Instance.FindID(path.Groups[1].Value).ToString(CultureInfo.InvariantCulture));
        return written;
    }

    protected override void OnActivated() => RegisterObject();

    protected override void OnDeactivated() => UnregisterObject();
}
