namespace MORV.Client;

/// <summary>What the cards of a board give and take, as their screens need it.</summary>
internal static class BoardGains
{
    /// <summary>What a turn can bring, but for what makes the drawer rattle.</summary>
    public static readonly string[] Sources =
    [
        AccountingHelpers.TREASURE_TILE_COLLECT, AccountingHelpers.ADVENTURE_CARD_REWARD, AccountingHelpers.JOURNAL_TILE_COLLECT,
        AccountingHelpers.SKILL_CHECK_CARD_REWARD, AccountingHelpers.CASINO_CARD_ANTE, AccountingHelpers.NPC_ITEM_MERCHANT,
        AccountingHelpers.STASH_COLLECT, AccountingHelpers.ADDITIONAL_STASH_ROLL, AccountingHelpers.HOME_TILE_COLLECT,
    ];

    /// <inheritdoc cref="GainsOf(GameSession, ItemsModifications?, StorageModifications?, CurrencyModifications?, string)"/>
    public static List<DisplayInfo> GainsOf(this GameSession session, InventoryModifyingResponseMessage answer, string source) =>
        session.GainsOf(answer.ItemsMods, answer.StorageMods, answer.CurrencyMods, source);

    /// <summary>The items, also those that went to storage, then the currencies, that one source granted in an answer.</summary>
    public static List<DisplayInfo> GainsOf(
        this GameSession session, ItemsModifications? items, StorageModifications? storage, CurrencyModifications? currencies, string source)
    {
        var gains = new List<DisplayInfo>();
        items?.GetDisplayInfos(session, gains, [source]);
        storage?.GetDisplayInfos(session, gains, mod => mod.Source == source);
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
