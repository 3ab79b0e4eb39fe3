namespace MORV.Client;

/// <summary>What the cards of a board give and take, as their screens need it.</summary>
internal static class BoardGains
{
    /// <summary>The items, then the currencies, that one source granted in an answer.</summary>
    public static List<DisplayInfo> GainsOf(this GameSession session, ItemsModifications? items, CurrencyModifications? currencies,
        string source)
    {
        var gains = new List<DisplayInfo>();
        items?.GetDisplayInfos(session, gains, [source]);
        currencies?.GetFilteredModifications(mod => mod.Source == source).GetDisplayInfos(session, gains);
        return gains;
    }

    /// <summary>Keeps currencies that were just granted off their counters until the screen lets them fly.</summary>
    public static void HoldBack(this GameSession session, IEnumerable<SKUAmount?> granted, string source)
    {
        foreach (var amount in granted.OfType<SKUAmount>().Where(amount => session.GetCurrencyTemplate(amount.ID) is not null))
            session.QueueTravel(amount.ID, source, amount.Amount);
    }
}
