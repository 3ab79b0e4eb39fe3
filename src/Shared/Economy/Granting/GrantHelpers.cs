using Platform.Accounting;

namespace MORV.Shared;

/// <summary>How the service gives rewards and takes costs.</summary>
public static class GrantHelpers
{
    /// <summary>Grants rewards. This never fails because of a lack of space. To set more than the source, use a <see cref="GrantContext"/>.</summary>
    public static void Grant(this PlayerChanges changes, IEnumerable<SKUAmount?>? amounts, string source) =>
        new GrantContext(changes, source).Grant(amounts);

    /// <summary>Grants rewards, but opens loot boxes first, so that a reward screen can show their contents.</summary>
    /// <returns>What was granted, with one amount per SKU.</returns>
    public static List<SKUAmount> GrantOpened(this PlayerChanges changes, IEnumerable<SKUAmount?>? rewards, string source)
    {
        List<SKUAmount> contents = [];
        foreach (var reward in rewards ?? [])
            AccountingHelpers.DecomposeSKUWithCombine(reward, changes.Session, contents);
        changes.Grant(contents, source);
        return contents;
    }

    /// <summary>Whether the player can pay. Costs in the same currency are added up. Placeholders must have been replaced before.</summary>
    public static bool CanCharge(GameSession session, IEnumerable<SKUAmount?>? costs, int times = 1) =>
        Payable(session, costs, times) is not null;

    /// <summary>Charges all of the costs, or nothing.</summary>
    /// <returns><c>None</c> or <c>CantAfford</c>.</returns>
    public static PlayerDataResponseStatus Charge(this PlayerChanges changes, IEnumerable<SKUAmount?>? costs, string source,
        int times = 1, LedgerReason reason = LedgerReason.Purchase)
    {
        if (Payable(changes.Session, costs, times) is not { } totals)
            return PlayerDataResponseStatus.CantAfford;

        var context = new GrantContext(changes, source, reason);
        foreach (var (creator, total) in totals)
            CurrencyGrant.Take(context, creator, total);
        return PlayerDataResponseStatus.None;
    }

    /// <summary>
    /// Charges a price that the game has already deducted from its own copy of the save. The charge is left out of the answer, because the
    /// game would otherwise deduct it twice.
    /// </summary>
    /// <inheritdoc cref="Charge"/>
    public static PlayerDataResponseStatus ChargePaid(this PlayerChanges changes, SKUAmount cost, string source)
    {
        var told = changes.Answer.CurrencyMods?.Mods?.Count ?? 0;
        var status = changes.Charge([cost], source);
        if (changes.Answer.CurrencyMods?.Mods is { } mods
            && mods.FindIndex(told, mod => mod is CurrencyModification_Subtract && mod.ID == cost.ID) is >= 0 and var charge)
            mods.RemoveAt(charge);
        return status;
    }

    /// <summary>Returns the total for each currency, or null if one of them can't be paid.</summary>
    private static List<(CurrencyCreator, int)>? Payable(GameSession session, IEnumerable<SKUAmount?>? costs, int times)
    {
        List<(CurrencyCreator, int)> totals = [];
        foreach (var ofOneKind in (costs ?? []).OfType<SKUAmount>().Where(cost => cost.Amount != 0).GroupBy(cost => cost.ID))
        {
            var total = ofOneKind.Sum(cost => (decimal)cost.Amount) * times;
            if (ofOneKind.Any(cost => cost.Amount < 0) || !session.CanSpendAmount(ofOneKind.Key, total)
                || session.ItemFactory.GetCreator<CurrencyCreator>(ofOneKind.Key) is not { } creator)
            {
                return null;
            }
            totals.Add((creator, (int)total));
        }
        return totals;
    }
}
