namespace MORV.Client;

/// <summary>A board's battles are opened by the board's service, and lead back to their board.</summary>
internal sealed class BoardEncounterOwnerOnScreen(BoardEncounterOwner it) : EncounterOwnerOnScreen<BoardEncounterOwner>(it)
{
    public override LocalizationText ReturnButtonText => EndsWithDefeat ? "BATTLE_CONTINUE" : "BATTLE_BACK_BOARD";

    private static bool EndsWithDefeat => OnScreen.Of<IGameModeOnScreen>(Session.CurrentGameMode) is { EndsWithDefeat: true };

    /// <summary>What the lagoon demanded at the start, it demands in each fight.</summary>
    public override bool CanFightCombat(CombatPhaseInitInfo initInfo) =>
        base.CanFightCombat(initInfo) && UIManager.Instance.GetUI<LootLagoonBoardHUDUI>()?.CanFight(initInfo.PlayerTeam) != false;

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.ResolveEncounterCard(
            It.BoardTID, initInfo, responseHandler, new SilentNetworkErrorHandler());

    /// <summary>A fight that was refused stays on offer. While the team is still being chosen, that screen offers it.</summary>
    public override void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        base.OnEnterEncounterResult(initInfo, status);
        if (status != PlayerDataResponseStatus.None && !UIManager.Instance.IsOpen<CharacterSelectionUI>())
            BoardHUDUI.Current?.SetPendingUI(new(initInfo));
    }

    public override LocalizationText GetExitPrompt(LocSettings texts) =>
        Session.CurrentGameMode?.CombatExitPrompt(texts) ?? texts.m_combatExitPrompt;

    public override BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin) =>
        !isWin && EndsWithDefeat ? new(BattleHeading.Defeat, "BATTLE_VERDICT_DEFEAT_ENDS") : null;

    public override GamePhase GetReturnPhase() => It.ReturnDestination switch
    {
        BoardDestination.Dungeon => new HomePhase(new(HomePhase.Destination.RotatingDungeon)),
        BoardDestination.BossBattle => new HomePhase(new(HomePhase.Destination.BossBattle)),
        var onBoard => new BoardGamePhase(new BoardGamePhaseInitInfo(It.BoardTID, FromCombat: true, onBoard, It.ReturnPage)),
    };
}
