namespace MORV.Service;

/// <summary>Lets the developer's console set the player level and the patron level, or add experience to them.</summary>
/// <remarks>Gained levels grant their rewards, but lost levels don't take them back.</remarks>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class LevelConsoleCalls(Call call)
{
    private IProgressionCost PlayerLevels => call.Session.GameSettings.GetPlayerProgression(call.Session.Loader)!;

    public InventoryModifyingResponseMessage CSRAddPlayerXP(AdjustPlayerXPRequestMessage asked) =>
        Add(AccountingHelpers.PLAYER_XP_SKU, asked.XP);

    public InventoryModifyingResponseMessage CSRAddVipXP(AdjustVipXPRequestMessage asked) =>
        Add(AccountingHelpers.VIP_XP_SKU, asked.XP);

    public InventoryModifyingResponseMessage CSRSetPlayerXP(AdjustPlayerXPRequestMessage asked) => SetPlayer(asked.XP);

    public InventoryModifyingResponseMessage CSRSetPlayerLevel(CSRSetPlayerLevelRequestMessage asked) =>
        SetPlayer(XPOf(PlayerLevels, asked.LevelDisplay));

    public InventoryModifyingResponseMessage CSRSetVipLevel(CSRSetVipLevelRequestMessage asked)
    {
        var levels = call.Session.GameSettings.GetVipProgression(call.Session.Loader)!;
        return Set<UserSaveModification_VipProgress, UserSaveModification_DisplayedVipProgress>(
            levels, XPOf(levels, asked.LevelDisplay), AccountingHelpers.VIP_XP_SKU);
    }

    /// <summary>Returns the experience at which a level begins. Levels beyond the last one count as the last.</summary>
    private static int XPOf(IProgressionCost levels, int levelDisplay) =>
        levels.GetCostByIndex(Math.Clamp(levelDisplay, 1, levels.ProgressCount) - 1)!.m_xpRequired;

    private InventoryModifyingResponseMessage SetPlayer(int xp) =>
        Set<UserSaveModification_PlayerProgress, UserSaveModification_DisplayedPlayerProgress>(
            PlayerLevels, Math.Max(xp, 0), AccountingHelpers.PLAYER_XP_SKU);

    private InventoryModifyingResponseMessage Set<TMod, TDisplayedMod>(IProgressionCost levels, int xp, string sku)
        where TMod : UserSaveModification_Progress, new()
        where TDisplayedMod : UserSaveModification_Progress, new()
    {
        var held = new TMod().RecordIn(call.Session.UserSaveData);
        if (xp >= held.XP)
            return Add(sku, xp - held.XP);

        // Lower the displayed progress too, so that lost levels are shown again when the player regains them.
        var level = Enumerable.Range(0, levels.ProgressCount).Last(index => levels.GetCostByIndex(index)!.m_xpRequired <= xp);
        foreach (var mod in (UserSaveModification_Progress[])[new TMod(), new TDisplayedMod()])
        {
            var record = mod.RecordIn(call.Session.UserSaveData);
            mod.PrevLevel = record.Level;
            mod.PrevXP = record.XP;
            mod.NewLevel = Math.Min(level, record.Level);
            mod.NewXP = Math.Min(xp, record.XP);
            mod.Source = AccountingHelpers.CSR_XP_CHANGE;
            call.Changes.Apply(mod);
        }
        return new();
    }

    private InventoryModifyingResponseMessage Add(string sku, int xp)
    {
        call.Changes.Grant([new SKUAmount(sku, xp)], AccountingHelpers.CSR_XP_CHANGE);
        return new();
    }
}
