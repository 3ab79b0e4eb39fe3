using System.Runtime.CompilerServices;

namespace Platform.UnitTestFramework.Tools;

// Templates and screens that no file describes, where the game looks for real ones. They go when the run is over.
public static partial class UnitTestHelpers
{
    private static readonly LogSubSystem SubSys = LogSubSystem.Create(nameof(UnitTestHelpers));

    /// <summary>By id; true: the asset cache has it too.</summary>
    private static readonly Dictionary<int, bool> sm_runtimeAssetTIDs = [];

    private static readonly Dictionary<int, UIScreen> sm_runtimeUIScreenTIDs = [];
    private static int sm_autoScreenNamesCounter;

    /// <param name="id">0: a new one.</param>
    /// <param name="isCached">Whoever asks the game for this id gets it.</param>
    /// <returns>Null: something else has the id.</returns>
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

    /// <summary>Closed; <see cref="UIManager"/> opens it by its id, unless it has another screen for that.</summary>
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

    /// <summary>Only for <see cref="ResultsCallbacks.RunFinished"/>: called from anywhere else it does nothing.</summary>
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
