using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Small operations on SKUs and their amounts.</summary>
public static partial class AccountingHelpers
{
    /// <summary>Returns null if a player can't have a balance of this: for unknown SKUs, real money and interim currencies.</summary>
    public static Currency? GetCurrency(GameSession session, string? id) =>
        session.ItemFactory.GetCreator<CurrencyCreator>(id) is { TenderType: not TenderType.Interim }
            ? session.Exchange.GetCurrency(id)
            : null;

    [PublicAPI]
    public static string GetCurrencyID(CurrencyTemplate? template) => template?.ProductID ?? "";

    /// <summary>Adds an amount to a list that has one entry per SKU. The entry that was changed moves to the end.</summary>
    public static void AddToSKUList(string? sku, int amount, List<SKUAmount> outList)
    {
        if (amount <= 0 || string.IsNullOrEmpty(sku))
            return;
        long total = amount;
        if (outList.Find(entry => entry.ID == sku) is { } earlier)
        {
            total += earlier.Amount;
            outList.Remove(earlier);
        }
        outList.Add(new SKUAmount(sku, int.CreateSaturating(total)));
    }

    public static List<DisplayInfo> GetDisplayInfos(GameSession session, params IEnumerable<SKUAmount?>? amounts) =>
    [
        .. (amounts ?? []).OfType<SKUAmount>().Where(amount => amount.Amount > 0 && amount.IsValid(session))
            .SelectMany(amount => amount.GetCreator(session)!.CreateDisplayInfo(session, amount.Amount)),
    ];

    [PublicAPI]
    public static void GetDisplayInfos(GameSession session, IEnumerable<SKUAmount?>? amounts, ICollection<DisplayInfo> outList) =>
        GetDisplayInfos(session, amounts).ForEach(outList.Add);

    /// <summary>Returns what to display for templates, without an amount.</summary>
    public static List<DisplayInfo> GetDisplayInfos(GameSession session, IEnumerable<int> templateTIDs) =>
    [
        .. templateTIDs.Select(session.Loader.LoadAsset<TemplateObject>).OfType<ICreatesDisplayInfo>()
            .Select(template => template.CreateDisplayInfo(MORVDisplayInfo.NO_AMOUNT, BalanceDisplayType.Default))
            .OfType<DisplayInfo>(),
    ];

    /// <summary>Adds an amount to a list. A loot box is opened and its content is added instead, but boxes inside it stay closed.</summary>
    public static void DecomposeSKUWithCombine(SKUAmount? sku, GameSession session, List<SKUAmount> list, RandomGenerator? rng = null,
        WeightedList.Validator? validator = null)
    {
        if (sku is null || !sku.IsValid(session))
            return;
        if ((sku.GetCreator(session) as LootBoxCreator)?.GetTemplate(session.Loader) is not { } box)
        {
            AddToSKUList(sku.ID, sku.Amount, list);
            return;
        }

        var participant = new EventParticipant(session, new RNGEventData(rng ?? session.RNG.SystemRNG));
        if (validator is not null)
            participant.AddData(validator);
        for (var i = 0; i < sku.Amount; i++)
        {
            foreach (var result in LootBoxBase.PreRollLootBoxResults(box, participant))
                AddToSKUList(result.SKU, result.Quantity, list);
        }
    }

    /// <summary>Returns the modifications that aren't null and pass the filter, if there is one.</summary>
    public static IEnumerable<T> Passing<T>(this IEnumerable<T?>? mods, Predicate<SourcedModification>? filter)
        where T : SourcedModification =>
        (mods ?? []).OfType<T>().Where(mod => filter?.Invoke(mod) ?? true);
}
