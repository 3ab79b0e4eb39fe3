namespace MORV.Client;

/// <summary>The screen half of a dungeon's battles. The dungeon's service starts them, and the player can go straight from one to the next.</summary>
internal sealed class DungeonEncounterOwnerOnScreen(DungeonEncounterOwner rule) : EncounterOwnerOnScreen<DungeonEncounterOwner>(rule)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_ENTRANCE";

    private DungeonTemplate? Dungeon => Session.Loader.LoadAsset<DungeonTemplate>(Rule.DungeonTID);

    /// <summary>Checks the attempts and the schedule first. The service would refuse too, but this saves the player the wait.</summary>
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

    /// <summary>The attempt was already used up on entering.</summary>
    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.DungeonCombatExitPrompt;

    public override GamePhase GetReturnPhase() =>
        new HomePhase(new HomePhaseDestinationInfo(Dungeon?.KindOnScreen()?.HomePhaseDestination ?? HomePhase.Destination.None, Rule.DungeonTID));
}
