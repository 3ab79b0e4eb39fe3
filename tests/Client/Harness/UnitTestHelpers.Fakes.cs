using System.Runtime.CompilerServices;

namespace Platform.UnitTestFramework.Tools;

// Adds templates and screens without files to those that the game can load. They are removed at the end of the run.
public static partial class UnitTestHelpers
{
    private static readonly LogSubSystem SubSys = LogSubSystem.Create(nameof(UnitTestHelpers));

    /// <summary>The added templates by id. The value is true if the asset cache holds it as well.</summary>
    private static readonly Dictionary<int, bool> sm_runtimeAssetTIDs = [];

    private static readonly Dictionary<int, UIScreen> sm_runtimeUIScreenTIDs = [];
    private static int sm_autoScreenNamesCounter;

    /// <param name="id">0 for a new id.</param>
    /// <param name="isCached">Whether the game can load the template by its id.</param>
    /// <returns>Null if something else has the id.</returns>
    public static T? GetFakeTemplate<T>(int id = 0, bool isCached = true) where T : TemplateObject, new()
    {
        id = GetNewTID(id);
        if (!IsValidTID(id))
            return null;

        var template = new T();
        template.Identify(id, "");
        if (isCached)
            AssetCacher.Instance.AddToCache(template);
        sm_runtimeAssetTIDs[id] = isCached;
        return template;
    }

    public static void RemoveFakeTemplate(int id)
    {
        if (sm_runtimeAssetTIDs.Remove(id, out var isCached) && isCached)
            Forget(id);
    }

    /// <summary>Creates a closed screen. <see cref="UIManager"/> opens it by its id, unless it has another screen with that id.</summary>
    /// <inheritdoc cref="GetFakeTemplate{T}"/>
    public static UIScreen? GetFakeUIScreen(int id = 0, string? name = null)
    {
        id = GetNewTID(id);
        if (!IsValidTID(id))
            return null;

        var root = new SceneObject(name ?? GetAutoScreenName(), withBox: true) { IsActive = false };
        root.Add<TemplateID>().TID = id;
        var screen = root.Add<UIScreen>();
        screen.TID = id;
        if (!Screens.Exists(other => other.TID == id))
            Screens.Add(screen);
        return sm_runtimeUIScreenTIDs[id] = screen;
    }

    public static void RemoveFakeUIScreen(int id)
    {
        if (sm_runtimeUIScreenTIDs.Remove(id, out var screen))
            Screens.Remove(screen);
    }

    /// <summary>Only for <see cref="ResultsCallbacks.RunFinished"/>. Does nothing if it is called from anywhere else.</summary>
    public static void FinalCleanUp([CallerMemberName] string caller = "", [CallerFilePath] string file = "")
    {
        if (caller != nameof(ResultsCallbacks.RunFinished) || Path.GetFileNameWithoutExtension(file) != nameof(ResultsCallbacks))
            return;
        RemoveAllFakeTemplatesFromAssetCacher();
        RemoveAllFakeUIScreensFromUIManager();
        PrintUnrestoredSingletons();
    }

    private static List<UIScreen> Screens => GetVariable<List<UIScreen>>(UIManager.Instance, "m_instances");

    private static int GetNewTID(int id) => id == tid.NULL ? tid.GenerateTemplateID() : id;

    private static bool IsValidTID(int id) => id != tid.NULL && !AssetCacher.Instance.IsAssetCached(id)
        && !sm_runtimeAssetTIDs.ContainsKey(id) && !sm_runtimeUIScreenTIDs.ContainsKey(id);

    private static string GetAutoScreenName() => $"UnitTest-Automatic-Prefab-{sm_autoScreenNamesCounter++}";

    private static void Forget(int id) => ((System.Collections.IDictionary)GetVariable<object>(AssetCacher.Instance, "m_assetCache")).Remove(id);

    private static void RemoveAllFakeTemplatesFromAssetCacher()
    {
        foreach (var id in sm_runtimeAssetTIDs.Keys.ToArray())
            RemoveFakeTemplate(id);
    }

    private static void RemoveAllFakeUIScreensFromUIManager()
    {
        foreach (var id in sm_runtimeUIScreenTIDs.Keys.ToArray())
            RemoveFakeUIScreen(id);
    }
}
