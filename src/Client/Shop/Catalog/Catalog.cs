using System.Text;
using MORV.Client;
using Newtonsoft.Json;

namespace Platform.Store;

/// <summary>All bundles that can be bought, by their SKUs: those of the order service, and those that the game adds for its stores.</summary>
public sealed partial class Catalog : Singleton<Catalog>
{
    public const string DEFAULT_CATEGORY = "Shop";

    private const string ROUTINE = "Catalog";
    private const double MAX_SECONDS_AT_ONCE = 3;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("$$$");

    private readonly TaskProcessor m_processTasks = new();

    private OrderedDictionary<string, ItemCategory> m_categories = [];
    private OrderedDictionary<string, Item> m_itemsBySku = [];

    static Catalog() => AppStatics.OnReset(() => (OnCatalogLoadedFromServer, OnCatalogItemsUpdated) = (null, null));

    /// <summary>At the end of each load, with whether it succeeded.</summary>
    public static event Action<bool>? OnCatalogLoadedFromServer;

    public static event Action<IEnumerable<Item>>? OnCatalogItemsUpdated;

    /// <summary>Once, at the end of the next load, with whether it succeeded.</summary>
    public event Action<bool>? OnCatalogRetrieved;

    /// <summary>Purchases are taken: the store has opened, and the player's balances are known.</summary>
    public static bool IsOpen => Manager.IsOpen && SaveDataManager.HasInstance && SaveDataManager.Instance.IsReady;

    /// <summary>When the last load that succeeded ended; the epoch while one runs.</summary>
    public DateTime LastServerUpdateTime { get; private set; } = TimeHelpers.EPOCH_START;

    public ImageCache ImageCache { get; } = new("ImageCache");

    /// <summary>False: all pictures are loaded with their records.</summary>
    public bool DelayLoadingImages { get; set; }

    /// <summary>The device's copy has been read, if there was one.</summary>
    public bool IsInitialized { get; private set; }

    public bool IsLoadedFromServer { get; private set; }
    public bool IsLoading { get; private set; }
    public bool IsSaving { get; private set; }
    public bool IsReady => IsInitialized && !IsLoading;

    /// <summary>Those of equal position in the order in which they came. None while the store is closed.</summary>
    /// <param name="categoryName">Null: of all.</param>
    public List<Item> GetAllItems(string? categoryName = null)
    {
        if (!IsOpen)
            return [];
        var items = string.IsNullOrEmpty(categoryName)
            ? m_itemsBySku.Values
            : m_categories.GetValueOrDefault(categoryName)?.Skus!.Select(sku => m_itemsBySku.GetValueOrDefault(sku)).OfType<Item>() ?? [];
        return [.. items.OrderBy(item => item.Position)];
    }

    /// <summary>Null: there is none, or the store is closed.</summary>
    public Item? GetItem(string? sku) => IsOpen ? m_itemsBySku.GetValueOrDefault(sku ?? "") : null;

    public List<ItemCategory> GetCategories() => [.. m_categories.Values.OrderBy(category => category.Position)];

    /// <summary>One whose SKU is known already changes nothing. The next load forgets it.</summary>
    public void AddItem(Item? item, string? categoryName = DEFAULT_CATEGORY)
    {
        if (item is null || !m_itemsBySku.TryAdd(item.Sku, item)
            || m_categories.GetValueOrDefault(categoryName ?? "") is not { Skus: { } skus } category || skus.Contains(item.Sku))
            return;
        skus.Add(item.Sku);
        category.ContainsBanner |= IsOnBanner(item);
    }

    public void ClearImages()
    {
        foreach (var record in m_categories.Values.Concat<PicturedRecord>(m_itemsBySku.Values))
            record.ClearImage();
        ImageCache.Clear();
        PicturedRecord.EndLoading();
    }

    /// <summary>Reads the device's copy.</summary>
    public IEnumerator Start()
    {
        (IsInitialized, IsLoading) = (false, true);
        m_processTasks.Start();
        var loading = new LoadLocalCatalog(this);
        m_processTasks.AddTask(loading);
        yield return Wait.Until(() => loading.IsComplete);
        (IsInitialized, IsLoading) = (true, false);
    }

    /// <summary>For good: the next who asks gets a new, empty one.</summary>
    public void Stop()
    {
        m_processTasks.Stop();
        Runnable.Stop(ROUTINE);
        DestroyInstance(this);
    }

    /// <summary>Writes the device's copy, unless a load is about to do it.</summary>
    public void RequestSave()
    {
        if (!IsLoading)
            Runnable.Run(SaveCurrentCatalog(), ROUTINE);
    }

    private static bool IsOnBanner(Item item) => item is { Banner: not "", Available: Item.Availability.Available };

    /// <summary>Takes the place of all that there was, in one step. Records that nobody could find or tell apart are left out.</summary>
    private IEnumerator UpdateLists(IEnumerable<ItemCategory?>? categories, IEnumerable<Item?>? items)
    {
        var (newCategories, newItems) = (new OrderedDictionary<string, ItemCategory>(), new OrderedDictionary<string, Item>());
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
        (m_categories, m_itemsBySku) = (newCategories, newItems);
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

        // Written as text before the worker gets it: the records may change meanwhile.
        var saving = new SaveLocalCatalog(
            JsonConvert.SerializeObject(new LocalCatalogData { Categories = [.. m_categories.Values], Items = [.. m_itemsBySku.Values] }));
        m_processTasks.AddTask(saving);
        yield return Wait.Until(() => saving.IsComplete);
        IsSaving = false;
    }

    /// <summary>What the device's copy holds.</summary>
    private sealed class LocalCatalogData
    {
        public const string FILE = "Catalog.json";

        /// <summary>What is missing keeps its default.</summary>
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
                sm_log.Warning($"{LocalCatalogData.FILE} can't be read, and will be written anew", fault);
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
