namespace MORV.Client;

/// <summary>The screen half of a board's battles. The board's service starts them, and they lead back to the board.</summary>
internal sealed class BoardEncounterOwnerOnScreen(BoardEncounterOwner rule) : EncounterOwnerOnScreen<BoardEncounterOwner>(rule)
{
    public override LocalizationText ReturnButtonText => EndsWithDefeat ? "BATTLE_CONTINUE" : "BATTLE_BACK_BOARD";

    private static bool EndsWithDefeat => OnScreen.Of<IGameModeOnScreen>(Session.CurrentGameMode) is { EndsWithDefeat: true };

    /// <summary>In the loot lagoon, the team has to meet the lagoon's requirements in each fight.</summary>
    public override bool CanFightCombat(CombatPhaseInitInfo initInfo) =>
        base.CanFightCombat(initInfo) && UIManager.Instance.GetUI<LootLagoonBoardHUDUI>()?.CanFight(initInfo.PlayerTeam) != false;

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.ResolveEncounterCard(
            Rule.BoardTID, initInfo, responseHandler, new SilentNetworkErrorHandler());

    /// <summary>A refused fight can still be started from the board, unless the team selection is open and offers that itself.</summary>
    public override void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        base.OnEnterEncounterResult(initInfo, status);
        if (status != PlayerDataResponseStatus.None && !UIManager.Instance.IsOpen<CharacterSelectionUI>())
            BoardHUDUI.Current?.SetPendingUI(new(initInfo));
    }

    public override LocalizationText GetExitPrompt(LocSettings texts) =>
        Session.CurrentGameMode?.CombatExitPrompt(texts) ?? texts.CombatExitPrompt;

    public override BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin) =>
        !isWin && EndsWithDefeat ? new("BATTLE_VERDICT_DEFEAT_ENDS") : null;

    public override GamePhase GetReturnPhase() => Rule.ReturnDestination switch
    {
        BoardDestination.Dungeon => new HomePhase(new(HomePhase.Destination.RotatingDungeon)),
        BoardDestination.BossBattle => new HomePhase(new(HomePhase.Destination.BossBattle)),
        var onBoard => new BoardGamePhase(new BoardGamePhaseInitInfo(Rule.BoardTID, FromCombat: true, onBoard)),
    };

    /// <summary>Only the board shows how its turn continues. If the player goes elsewhere, that is skipped, as the service has done already.</summary>
    public override void OnBattleLeft(GamePhase next)
    {
        if (next is not BoardGamePhase { IsFromCombat: true })
            Session.GetBoardState(Rule.BoardTID)?.SkipDisplay(Session);
    }
}
