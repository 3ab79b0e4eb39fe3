using Platform.Accounting;

namespace MORV.Shared;

/// <summary>How the service gives rewards and takes costs.</summary>
public static class GrantHelpers
{
    /// <summary>Never fails for lack of room. Where more is to be said than the source, use a <see cref="GrantContext"/>.</summary>
    public static void Grant(this PlayerChanges changes, IEnumerable<SKUAmount?>? amounts, string source) =>
        new GrantContext(changes, source).Grant(amounts);

    /// <summary>Opens the boxes among the rewards first: a reward screen then shows what lay in them.</summary>
    /// <returns>What was granted, one amount for each thing.</returns>
    public static List<SKUAmount> GrantOpened(this PlayerChanges changes, IEnumerable<SKUAmount?>? rewards, string source)
    {
        List<SKUAmount> contents = [];
        foreach (var reward in rewards ?? [])
            AccountingHelpers.DecomposeSKUWithCombine(reward, changes.Session, contents);
        changes.Grant(contents, source);
        return contents;
    }

    /// <summary>Costs in one currency count together. Place-holders must have been replaced.</summary>
    public static bool CanCharge(GameSession session, IEnumerable<SKUAmount?>? costs, int times = 1) =>
        Payable(session, costs, times) is not null;

    /// <summary>Takes all of the costs, or nothing. Each amber spent makes the player a little more of a VIP.</summary>
    /// <returns><c>None</c> or <c>CantAfford</c>.</returns>
    public static PlayerDataResponseStatus Charge(this PlayerChanges changes, IEnumerable<SKUAmount?>? costs, string source,
        int times = 1, LedgerReason reason = LedgerReason.Purchase)
    {
        if (Payable(changes.Session, costs, times) is not { } totals)
            return PlayerDataResponseStatus.CantAfford;

        var work = new GrantContext(changes, source, reason);
        foreach (var (creator, total) in totals)
        {
            CurrencyGrant.Take(work, creator, total);
            if (creator.ProductID == AccountingHelpers.GEMS_CURRENCY)
                (work with { Source = AccountingHelpers.VIP_POINTS }).Grant(AccountingHelpers.VIP_XP_SKU, total);
        }
        return PlayerDataResponseStatus.None;
    }

    /// <summary>
    /// Takes a price that the game has already taken from its own copy of the player. So the answer doesn't tell it: the game
    /// would pay twice.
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

    /// <summary>The sum for each currency; null when one of them can't be paid.</summary>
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
