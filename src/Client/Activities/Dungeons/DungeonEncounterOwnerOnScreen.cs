namespace MORV.Client;

/// <summary>A dungeon's battles are opened by the dungeon's service. From one of them the player may go straight into the next.</summary>
internal sealed class DungeonEncounterOwnerOnScreen(DungeonEncounterOwner it) : EncounterOwnerOnScreen<DungeonEncounterOwner>(it)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_ENTRANCE";

    private DungeonTemplate? Dungeon => Session.Loader.LoadAsset<DungeonTemplate>(It.DungeonTID);

    /// <summary>The service would refuse too; this spares the wait.</summary>
    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        if (Dungeon is not { } dungeon)
            responseHandler(initInfo, PlayerDataResponseStatus.InvalidDungeon);
        else if (dungeon.GetTriesToEnter(Session) > 0)
            PlayerDataManager.Instance.EnterDungeonDifficultyLevel(initInfo, responseHandler, new SilentNetworkErrorHandler());
        else if (dungeon.ScheduleAllowsEntry(Session.UtcNow))
            responseHandler(initInfo, PlayerDataResponseStatus.AttemptsExhausted);
        else
            responseHandler(initInfo, PlayerDataResponseStatus.DungeonBlockedBySchedule);
    }

    public override void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        if (status == PlayerDataResponseStatus.None && GameManager.Instance.CurrentGamePhase is CombatPhase battle)
            battle.RestartCombatWithInitInfo(initInfo);
        else
            base.OnEnterEncounterResult(initInfo, status);
    }

    /// <summary>The try was taken at the door.</summary>
    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.m_dungeonCombatExitPrompt;

    public override GamePhase GetReturnPhase() =>
        new HomePhase(new HomePhaseDestinationInfo(Dungeon?.KindOnScreen()?.HomePhaseDestination ?? HomePhase.Destination.None, It.DungeonTID));
}
