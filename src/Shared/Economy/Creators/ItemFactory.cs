using System.Collections.Frozen;

namespace MORV.Shared;

/// <summary>Knows the creator of every SKU. <c>settings/item-factory</c> includes the lists in <c>content/skus</c>.</summary>
[CreateETLObjectType("itemfactory")]
public sealed class ItemFactory(params IEnumerable<ItemCreator> creators) : TemplateObject
{
    public static readonly int ROOT_TID = tid.Of("settings/item-factory");

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ItemFactory));

    /// <summary>Other factories, whose creators come after those of this one.</summary>
    [TemplateIDField(typeof(ItemFactory))] public List<int> m_includeTIDs = [];

    private readonly ItemCreatorList m_creators = [.. creators];

    [JsonIgnore] private Index? m_index;

    public ItemFactory() : this([]) { }

    public IReadOnlyList<ItemCreator> AllCreators => m_index?.All ?? m_creators;
    public IReadOnlyList<CurrencyCreator> CurrencyCreators => m_index?.Currencies ?? [];

    /// <summary>Reports a SKU in the content that has no creator of this class.</summary>
    public static void CheckSKU<T>(ContentReport report, object culprit, string field, string sku) where T : ItemCreator =>
        CheckSKU(typeof(T), report, culprit, field, sku);

    public static void CheckSKU(Type creatorType, ContentReport report, object culprit, string field, string sku)
    {
        if (sku != "" && report.Templates.Find<ItemFactory>(ROOT_TID) is { } root
            && !creatorType.IsInstanceOfType(root.Indexed(report.Templates).GetCreator(sku)))
        {
            report.Error(culprit, field, $"no {creatorType.Name} in content/skus has the SKU \"{sku}\"");
        }
    }

    /// <summary>Builds the index on first use. If two threads do so at the same time, they get the same result.</summary>
    public ItemFactory Indexed(ITemplateSource templates)
    {
        m_index ??= BuildIndex(templates);
        return this;
    }

    public ItemCreator? GetCreator(string? productID) => m_index?.BySKU.GetValueOrDefault(productID ?? "");

    public T? GetCreator<T>(string? productID) where T : class => GetCreator(productID) as T;

    private Index BuildIndex(ITemplateSource templates)
    {
        if (IsNull() && m_creators.Count == 0 && m_includeTIDs.Count == 0)
            sm_log.Error("ItemFactory could not be loaded");

        List<ItemCreator> all = [.. Gather(templates, []).Where(IsSound)];
        Dictionary<string, ItemCreator> bySKU = [];
        foreach (var creator in all.Where(creator => creator.ProductID != ""))
        {
            if (!bySKU.TryAdd(creator.ProductID, creator))
                sm_log.Error($"{creator.DebugName} has the same SKU as {bySKU[creator.ProductID].DebugName}: {creator.ProductID}");
        }
        return new Index(all, [.. bySKU.Values.OfType<CurrencyCreator>()], bySKU.ToFrozenDictionary());
    }

    private List<ItemCreator> Gather(ITemplateSource templates, HashSet<ItemFactory> visited) => !visited.Add(this) ? [] :
    [
        .. m_creators.OfType<ItemCreator>(),
        .. m_includeTIDs.SelectMany(id => templates.Find<ItemFactory>(id)?.Gather(templates, visited) ?? []),
    ];

    /// <summary>Whether a creator can be used. A single invalid one must not make the whole shop empty.</summary>
    private static bool IsSound(ItemCreator creator)
    {
        try
        {
            creator.OnAfterDeserialize();
            return true;
        }
        catch (ContentException fault)
        {
            sm_log.Error($"{creator.DebugName}: {fault.Message}");
            return false;
        }
    }

    private sealed record Index(List<ItemCreator> All, List<CurrencyCreator> Currencies, FrozenDictionary<string, ItemCreator> BySKU);
}

public sealed class ItemCreatorList : PolymorphicListBase<ItemCreator>;
