namespace MORV.Service;

/// <summary>The developer's console sets the player's own experience, or adds to it.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class LevelConsoleCalls(Call call)
{
    public InventoryModifyingResponseMessage CSRAddPlayerXP(AdjustPlayerXPRequestMessage asked) =>
        Add(AccountingHelpers.PLAYER_XP_SKU, asked.XP);

    public InventoryModifyingResponseMessage CSRAddVipXP(AdjustVipXPRequestMessage asked) =>
        Add(AccountingHelpers.VIP_XP_SKU, asked.XP);

    /// <summary>Levels that are gained bring their rewards; those that are lost take nothing back.</summary>
    public InventoryModifyingResponseMessage CSRSetPlayerXP(AdjustPlayerXPRequestMessage asked)
    {
        var (held, xp) = (call.Session.UserSaveData.PlayerProgression, Math.Max(asked.XP, 0));
        if (xp >= held.XP)
            return Add(AccountingHelpers.PLAYER_XP_SKU, xp - held.XP);

        call.Changes.Apply(new UserSaveModification_PlayerProgress
        {
            PrevLevel = held.Level,
            PrevXP = held.XP,
            NewLevel = call.Session.GameSettings.GetPlayerProgression(call.Session.Loader)!.GetProgressionIndexForXPValue(xp),
            NewXP = xp,
            Source = AccountingHelpers.CSR_XP_CHANGE,
        });
        return new();
    }

    private InventoryModifyingResponseMessage Add(string sku, int xp)
    {
        call.Changes.Grant([new SKUAmount(sku, xp)], AccountingHelpers.CSR_XP_CHANGE);
        return new();
    }
}
