using System.Text;
using Platform.Accounting;

namespace MORV.Service;

/// <summary>The developer console's calls that affect a player's save as a whole.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class SaveConsoleCalls(Call call)
{
    /// <summary>More than the inventory has room for, so that the storage gets some of each.</summary>
    private const int PIECES_OF_EACH = 10;

    /// <summary>Deletes the player's save. The next load starts a new game.</summary>
    public PlayerDataResponseMessage CSRDeletePersistData()
    {
        call.Transaction.WipePlayer(call.Account);
        return new();
    }

    /// <summary>Grants every hero, and several of every other thing, so that the save becomes as large as a player's can get.</summary>
    public CSRFillSaveDataResponse CSRFillSaveData()
    {
        new HeroConsoleCalls(call).CSRUnlockAllCombatants();
        var all = call.Session.ItemFactory.AllCreators.Where(creator => creator is MORVInventoryItemCreator or CardCreator
            or PlayerCustomizationOptionCreator or (CurrencyCreator and not MORVInterimCurrencyCreator));
        new GrantContext(call.Changes, AccountingHelpers.CSR_AWARD_SKU, LedgerReason.CSR)
            .Grant(all.Select(creator => new SKUAmount(creator.ProductID, PIECES_OF_EACH)));
        return new()
        {
            SizeCollection = call.Session.AllSaveDatas.ToDictionary(
                data => data.PersistObjectName, data => (float)Encoding.UTF8.GetByteCount(SerializerBridge.ToJson(data))),
        };
    }

    /// <summary>Removes all customization options. Those in use are replaced with a new player's defaults.</summary>
    public InventoryModifyingResponseMessage CSRClearOwnedCustomizationOptions()
    {
        call.Session.UserSaveData.CSRClearOwnedCustomizationOptions();
        return new();
    }
}
