namespace MORV.Shared;

/// <summary>
/// Brings a player's state up to the content when they start the game: everything for a new one, the rest for one who returns.
/// </summary>
public static class PlayerSetUp
{
    private const string SOURCE = AccountingHelpers.PLAYER_DATA_INITIALIZE;

    /// <returns>The answer to the first call: all containers, and the balance that each currency starts from.</returns>
    public static InitPlayerDataResponseMessage Prepare(PlayerChanges changes)
    {
        var session = changes.Session;
        AddMissingContainers(session);
        List<CurrencyModification> balances =
        [
            .. session.CurrencySaveData.CurrencyInfos
                .Select(held => new CurrencyModification_LoadFromStorage { ID = held.ID, Balance = held.Balance }),
        ];
        balances.AddRange(OpenCurrencies(changes));
        changes.CompleteRoster(SOURCE);
        if (!session.ItemsSaveData.StartingInventoryGiven)
            Welcome(changes);

        MigrateItems(changes);
        changes.RepairEquipment(SOURCE);
        changes.RefreshRegenerating();
        session.BoardSaveData.InitStashXP();
        if (session.CurrentCampaignBoard == 0)
            session.BoardSaveData.m_currentBoard = session.BoardSettings.m_campaignBoardTIDs.FirstOrDefault();
        if (session.GetCombatSeed() == 0)
            changes.NewCombatSeed();
        return new InitPlayerDataResponseMessage { DefaultCurrencies = balances, SaveDatas = [.. session.AllSaveDatas] };
    }

    private static void AddMissingContainers(GameSession session)
    {
        var kinds = TypeNames.All.Where(type => type.IsSubclassOf(typeof(CGSSaveData))
            && type.Assembly == typeof(CGSSaveData).Assembly)
            .Except([typeof(InventorySaveDataContainer)]);
        foreach (var kind in kinds.Except(session.AllSaveDatas.Select(held => held.GetType())).OrderBy(kind => kind.Name).ToList())
            session.AddSaveData((CGSSaveData)Activator.CreateInstance(kind)!);
    }

    private static List<CurrencyModification> OpenCurrencies(PlayerChanges changes)
    {
        var session = changes.Session;
        List<CurrencyModification> defaults =
        [
            .. from creator in session.ItemFactory.CurrencyCreators
               let id = creator.ProductID
               where AccountingHelpers.GetCurrency(session, id) is not null && session.GetCurrencySaveData(id) is null
               select new CurrencyModification_Default { ID = id, Balance = creator.m_defaultAmount, Source = SOURCE },
        ];
        defaults.ForEach(changes.Apply);
        return defaults;
    }

    private static void Welcome(PlayerChanges changes)
    {
        var session = changes.Session;
        changes.Grant(session.GameSettings.m_startingItemSKUs, SOURCE);
        session.TutorialSaveData.m_toCompleteTutorialTIDs.AddRange(session.GameSettings.m_startingTutorials);
        session.ItemsSaveData.MarkStartingInventoryGiven();
    }

    private static void MigrateItems(PlayerChanges changes)
    {
        var session = changes.Session;
        var remaps = session.Loader.LoadAsset<DataMigrationSettings>(tid.Of(DataMigrationSettings.PATH))?.ItemRemaps ?? [];
        foreach (var item in session.ItemSaveDatas.ToList())
        {
            if (remaps.FirstOrDefault(remap => remap.IsValid() && remap.FromItem == item.ItemTID) is { } retired)
            {
                // Its successor may belong into another slot.
                changes.Unequip(item, AccountingHelpers.REMAP_ITEMS);
                item.RemapItemTo(session.Loader.Require<InventoryItemTemplate>(retired.ToItem), session);
            }
            item.CheckForStatBonusUpdate(session);
        }
        session.UpdatePowerCache();
    }
}
