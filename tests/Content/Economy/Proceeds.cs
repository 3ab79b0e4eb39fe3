namespace MORV.Tests;

/// <summary>Calculates what a product is worth in each currency, for a player who opens and sells everything possible.</summary>
public sealed class Proceeds(GameSession session)
{
    private readonly Dictionary<string, Dictionary<string, double>> m_known = [];
    private readonly EventParticipant m_participant = new(session);

    /// <summary>Returns the average if something is drawn at random.</summary>
    public Dictionary<string, double> Of(IEnumerable<SKUAmount?> goods) =>
        Sum(goods.OfType<SKUAmount>().Select(thing => (Of(thing.ID), (double)thing.Amount)));

    public Dictionary<string, double> Of(string sku)
    {
        if (!m_known.TryGetValue(sku, out var proceeds))
        {
            // Prevents an endless recursion. Another rule reports boxes that contain themselves.
            m_known[sku] = [];
            m_known[sku] = proceeds = Find(sku);
        }
        return proceeds;
    }

    /// <summary>Returns the average of one draw from a loot table.</summary>
    public Dictionary<string, double> OfDraw(IEnumerable<WeightedList.Entry?> rows)
    {
        List<WeightedList.ScaledEntry> flat = [];
        WeightedList.FlattenList(rows, flat, m_participant);
        var total = flat.Sum(row => row.Weight);
        return Sum(flat.Select(row => (Of(row.BaseEntry), (double)row.Weight / total)));
    }

    private Dictionary<string, double> Of(WeightedList.Entry row)
    {
        if ((row as LootEntry)?.GenerateEntries(m_participant) is { } further)
            return Sum([(OfDraw(further), (row as DescriptorLootEntry)?.m_successRate ?? 1)]);
        return row switch
        {
            LootEntryMinMaxSKU range => Sum([(Of(range.Key), (range.m_minAmount + range.m_maxAmount) / 2.0)]),
            LootEntryItem item => Sum([(Of(item.Key), item.m_quantity)]),
            _ => [],
        };
    }

    private Dictionary<string, double> Find(string sku)
    {
        var loader = session.Loader;
        switch (session.ItemFactory.GetCreator(sku))
        {
            case SKUSetCreator set:
                return Of(set.GetSKUSet(loader)!.SKUs);
            case LootBoxCreator box:
                return Sum(box.GetTemplate(loader)!.LootEntries.Select(entry => (OfDraw(entry.Table), (double)entry.m_pullCount)));
            case MORVInventoryItemCreator item when item.GetTemplate(loader) is { } template:
                return Of(template.GetSellRewards(template.GetStartingProgression(loader), loader));
            case MORVInterimCurrencyCreator:
                return [];
            case MORVCurrencyCreator:
                return new() { [sku] = 1 };
            default:
                return [];
        }
    }

    private static Dictionary<string, double> Sum(IEnumerable<(Dictionary<string, double> Amounts, double Times)> parts) =>
        parts.SelectMany(part => part.Amounts.Select(amount => (amount.Key, Amount: amount.Value * part.Times)))
            .GroupBy(amount => amount.Key).ToDictionary(same => same.Key, same => same.Sum(amount => amount.Amount));
}
