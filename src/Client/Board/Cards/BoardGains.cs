namespace MORV.Client;

/// <summary>Finds out what the cards of a board have given or taken, for their screens.</summary>
internal static class BoardGains
{
    /// <summary>The sources of everything that a turn can bring, except stash XP.</summary>
    public static readonly string[] Sources =
    [
        AccountingHelpers.TREASURE_TILE_COLLECT, AccountingHelpers.ADVENTURE_CARD_REWARD, AccountingHelpers.JOURNAL_TILE_COLLECT,
        AccountingHelpers.SKILL_CHECK_CARD_REWARD, AccountingHelpers.CASINO_CARD_ANTE, AccountingHelpers.NPC_ITEM_MERCHANT,
        AccountingHelpers.STASH_COLLECT, AccountingHelpers.ADDITIONAL_STASH_ROLL, AccountingHelpers.HOME_TILE_COLLECT,
    ];

    /// <inheritdoc cref="GainsOf(GameSession, ItemsModifications?, StorageModifications?, CurrencyModifications?, string)"/>
    public static List<DisplayInfo> GainsOf(this GameSession session, InventoryModifyingResponseMessage answer, string source) =>
        session.GainsOf(answer.ItemsMods, answer.StorageMods, answer.CurrencyMods, source);

    /// <summary>Returns what one source has granted in an answer: items, including those that went to storage, then currencies.</summary>
    public static List<DisplayInfo> GainsOf(
        this GameSession session, ItemsModifications? items, StorageModifications? storage, CurrencyModifications? currencies, string source)
    {
        var gains = new List<DisplayInfo>();
        items?.GetDisplayInfos(session, gains, [source]);
        storage?.GetDisplayInfos(session, gains, mod => mod.Source == source);
        currencies?.GetFilteredModifications(mod => mod.Source == source).GetDisplayInfos(session, gains);
        return gains;
    }

    /// <summary>
    /// Keeps the currencies that one source has granted in an answer from being counted until the screen makes them fly to their counters.
    /// </summary>
    public static void HoldBack(this GameSession session, InventoryModifyingResponseMessage answer, string source)
    {
        var gains = answer.CurrencyMods?.Mods?.FindAll(mod => mod.Source == source) ?? [];
        session.UpdateCurrencies(gains, queueCurrencyTravel: true, updateExchange: false, source);

        // That leaves out gains of which nothing was kept.
        foreach (var gain in gains.OfType<CurrencyModification_AddConverted>().Where(gain => gain.Balance <= gain.PreModBalance))
            session.QueueTravel(gain.ConvertToID, source, gain.ConvertToNewBalance - gain.ConvertToPrevBalance);
    }
}
