using System.Text;
using MORV.Client;
using Newtonsoft.Json;

namespace Platform.Store;

/// <summary>All bundles that can be bought, by SKU: those of the order service, and those that the game adds for its stores.</summary>
public sealed partial class Catalog : Singleton<Catalog>
{
    public const string DEFAULT_CATEGORY = "Shop";

    private const string ROUTINE = "Catalog";
    private const double MAX_SECONDS_AT_ONCE = 3;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("$$$");

    private readonly TaskProcessor m_processTasks = new();

    private OrderedDictionary<string, ItemCategory> m_categories = [];
    private OrderedDictionary<string, Item> m_itemsBySku = [];

    static Catalog() => AppStatics.OnReset(() =>
    {
        OnCatalogLoadedFromServer = null;
        OnCatalogItemsUpdated = null;
    });

    /// <summary>Raised at the end of each load, with whether it succeeded.</summary>
    public static event Action<bool>? OnCatalogLoadedFromServer;

    [PublicAPI] public static event Action<IEnumerable<Item>>? OnCatalogItemsUpdated;

    /// <summary>Raised once, at the end of the next load, with whether it succeeded.</summary>
    public event Action<bool>? OnCatalogRetrieved;

    /// <summary>Whether purchases are possible: the store has opened, and the player's balances are known.</summary>
    public static bool IsOpen => Manager.IsOpen && SaveDataManager.HasInstance && SaveDataManager.Instance.IsReady;

    /// <summary>When the last load ended. The epoch if that load has failed, or is still running.</summary>
    public DateTime LastServerUpdateTime { get; private set; } = TimeHelpers.EPOCH_START;

    public ImageCache ImageCache { get; } = new("ImageCache");

    /// <summary>If false, all pictures are loaded together with their records.</summary>
    public bool DelayLoadingImages { get; set; }

    /// <summary>Whether the copy on the device has been read, if there is one.</summary>
    public bool IsInitialized { get; private set; }

    public bool IsLoadedFromServer { get; private set; }
    public bool IsLoading { get; private set; }
    public bool IsSaving { get; private set; }
    public bool IsReady => IsInitialized && !IsLoading;

    /// <summary>
    /// Returns the items sorted by position; items with the same position keep their order. There are none while the store is closed.
    /// </summary>
    /// <param name="categoryName">Null for all categories.</param>
    public List<Item> GetAllItems(string? categoryName = null)
    {
        if (!IsOpen)
            return [];
        var items = string.IsNullOrEmpty(categoryName)
            ? m_itemsBySku.Values
            : m_categories.GetValueOrDefault(categoryName)?.Skus!.Select(sku => m_itemsBySku.GetValueOrDefault(sku)).OfType<Item>() ?? [];
        return [.. items.OrderBy(item => item.Position)];
    }

    /// <summary>Returns null if there is none, or if the store is closed.</summary>
    public Item? GetItem(string? sku) => IsOpen ? m_itemsBySku.GetValueOrDefault(sku ?? "") : null;

    [PublicAPI]
    public List<ItemCategory> GetCategories() => [.. m_categories.Values.OrderBy(category => category.Position)];

    /// <summary>Adds an item until the next load, unless its SKU is already known.</summary>
    public void AddItem(Item? item, string? categoryName = DEFAULT_CATEGORY)
    {
        if (item is null || !m_itemsBySku.TryAdd(item.Sku, item)
            || m_categories.GetValueOrDefault(categoryName ?? "") is not { Skus: { } skus } category || skus.Contains(item.Sku))
            return;
        skus.Add(item.Sku);
        category.ContainsBanner |= IsOnBanner(item);
    }

    [PublicAPI]
    public void ClearImages()
    {
        foreach (var record in m_categories.Values.Concat<PicturedRecord>(m_itemsBySku.Values))
            record.ClearImage();
        ImageCache.Clear();
        PicturedRecord.EndLoading();
    }

    /// <summary>Reads the copy on the device.</summary>
    public IEnumerator Start()
    {
        IsInitialized = false;
        IsLoading = true;
        m_processTasks.Start();
        var loading = new LoadLocalCatalog(this);
        m_processTasks.AddTask(loading);
        yield return Wait.Until(() => loading.IsComplete);
        IsInitialized = true;
        IsLoading = false;
    }

    /// <summary>Discards this instance. The next access creates a new, empty one.</summary>
    public void Stop()
    {
        m_processTasks.Stop();
        Runnable.Stop(ROUTINE);
        DestroyInstance(this);
    }

    /// <summary>Saves the catalogue on the device, unless a running load will do so anyway.</summary>
    public void RequestSave()
    {
        if (!IsLoading)
            Runnable.Run(SaveCurrentCatalog(), ROUTINE);
    }

    private static bool IsOnBanner(Item item) => item is { Banner: not "", Available: Item.Availability.Available };

    /// <summary>Replaces all records in one step. Those with a missing or duplicate key are left out.</summary>
    private IEnumerator UpdateLists(IEnumerable<ItemCategory?>? categories, IEnumerable<Item?>? items)
    {
        var newCategories = new OrderedDictionary<string, ItemCategory>();
        var newItems = new OrderedDictionary<string, Item>();
        var start = Clock.RealNow;
        foreach (var item in items ?? [])
        {
            if (item is not { Sku: { Length: > 0 } sku } || !newItems.TryAdd(sku, item))
                continue;
            item.Products.RemoveAll(product => product is null);
            item.Available = Item.Availability.Available;
            if (!DelayLoadingImages)
                item.LoadImage();
            if (MustPause())
                yield return Wait.Frame;
        }
        foreach (var category in categories ?? [])
        {
            if (category is not { Name: { Length: > 0 } name, Skus: { } skus } || !newCategories.TryAdd(name, category))
                continue;
            skus.RemoveAll(string.IsNullOrEmpty);
            category.ContainsBanner = skus.Exists(sku => newItems.GetValueOrDefault(sku) is { } item && IsOnBanner(item));
            if (!DelayLoadingImages)
                category.LoadImage();
            if (MustPause())
                yield return Wait.Frame;
        }
        m_categories = newCategories;
        m_itemsBySku = newItems;
        OnCatalogItemsUpdated?.Invoke(newItems.Values);

        bool MustPause()
        {
            if (Clock.RealNow <= start + MAX_SECONDS_AT_ONCE)
                return false;
            start = Clock.RealNow;
            return true;
        }
    }

    private IEnumerator SaveCurrentCatalog()
    {
        yield return Wait.Until(() => !IsSaving);
        IsSaving = true;

        // Serialised before it's passed to the worker thread, because the records may change meanwhile.
        var saving = new SaveLocalCatalog(
            JsonConvert.SerializeObject(new LocalCatalogData { Categories = [.. m_categories.Values], Items = [.. m_itemsBySku.Values] }));
        m_processTasks.AddTask(saving);
        yield return Wait.Until(() => saving.IsComplete);
        IsSaving = false;
    }

    /// <summary>The content of the copy on the device.</summary>
    private sealed class LocalCatalogData
    {
        public const string FILE = "Catalog.json";

        /// <summary>Properties that are null in the file keep their defaults.</summary>
        public static readonly JsonSerializerSettings Settings = new() { NullValueHandling = NullValueHandling.Ignore };

        public static string FilePath => Path.Combine(OS.GetStableFilesDirectory(), FILE);

        [JsonProperty("categories")] public List<ItemCategory?>? Categories { get; set; } = [];
        [JsonProperty("items")] public List<Item?>? Items { get; set; } = [];
    }

    private sealed class LoadLocalCatalog(Catalog catalog) : BackgroundTask
    {
        private readonly string m_file = LocalCatalogData.FilePath;
        private LocalCatalogData? m_data;

        public override void Process()
        {
            try
            {
                if (SafeFile.Read(m_file) is { Length: > 0 } bytes)
                    m_data = PlainJson.Read<LocalCatalogData>(Encoding.UTF8.GetString(bytes), LocalCatalogData.Settings);
            }
            catch (JsonException fault)
            {
                sm_log.Warning($"{LocalCatalogData.FILE} can't be read, and will be rewritten", fault);
            }
        }

        public override IEnumerator Complete()
        {
            if (m_data is not null)
                yield return Runnable.Run(catalog.UpdateLists(m_data.Categories, m_data.Items), ROUTINE);
        }
    }

    private sealed class SaveLocalCatalog(string data) : BackgroundTask
    {
        private readonly string m_file = LocalCatalogData.FilePath;

        public override void Process() => SafeFile.Write(m_file, Encoding.UTF8.GetBytes(data));
    }
}
