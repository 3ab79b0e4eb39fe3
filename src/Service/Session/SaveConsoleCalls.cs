using System.Text;
using Platform.Accounting;

namespace MORV.Service;

/// <summary>What the developer's console may do to a player's save as a whole.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class SaveConsoleCalls(Call call)
{
    /// <summary>More than the inventory has room for, so that the storage gets some of each.</summary>
    private const int PIECES_OF_EACH = 10;

    /// <summary>The player begins anew with the next load.</summary>
    public PlayerDataResponseMessage CSRDeletePersistData()
    {
        call.Transaction.WipePlayer(call.Account);
        return new();
    }

    /// <summary>Every hero, and some of everything that can be owned: the save becomes as large as a player's can.</summary>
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

    /// <summary>Whatever the player wears of it gives way to what a new player has.</summary>
    public InventoryModifyingResponseMessage CSRClearOwnedCustomizationOptions()
    {
        call.Session.UserSaveData.CSRClearOwnedCustomizationOptions();
        return new();
    }
}
