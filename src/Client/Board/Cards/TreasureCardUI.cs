namespace MORV.Client;

/// <summary>Shows what the player has found on a tile.</summary>
public sealed class TreasureCardUI : BoardCardUI
{
    [FromLayout] private readonly DisplayInfoListVisual m_displayInfoList = null!;

    /// <summary>Opens the screen. If there is nothing to show, it calls back at once instead.</summary>
    public static void OpenUI(BoardGameInstance game, InventoryModificationEventData gains, Action onClose)
    {
        var session = game.GameSession;
        var found = session.GainsOf(gains.ItemsMods, gains.StorageMods, gains.CurrencyMods, AccountingHelpers.TREASURE_TILE_COLLECT);
        if (gains.StashXPMods - (game.CurrentBoardInstance.Template.Stash?.m_landingXP ?? 0) is > 0 and var stashXP)
            found.AddRange(AccountingHelpers.GetDisplayInfos(session, new SKUAmount(AccountingHelpers.STASH_XP_CURRENCY, stashXP)));
        if (found.Count == 0)
        {
            onClose();
            return;
        }

        if (Open<TreasureCardUI>(MORVUISettings.Instance.TreasureCardUITID, game, onClose) is not { } screen)
            return;
        AudioManager.PlaySound("find");
        screen.ShowCard("TABLE_TREASURE",
            session.Loader.LoadAsset<CardTemplate>(game.CurrentBoardInstance.GetCurrentTurnState<PlayCardState>()?.CardTID ?? 0));
        screen.m_displayInfoList.Initialize(found, nameof(TreasureCardUI));
        screen.m_displayInfoList.Owner.Get<CardFan>()!.Deal();
    }

    [FromLayout]
    private void OnCollectClicked() => Collect(m_displayInfoList);
}
