namespace MORV.Client;

/// <summary>Extends a battle's set-up with what leads the player into the battle.</summary>
public static class CombatPhaseInitInfo_Extension
{
    public static IEncounterOwnerOnScreen? OwnerOnScreen(this CombatPhaseInitInfo initInfo) =>
        OnScreen.Of<IEncounterOwnerOnScreen>(initInfo.Owner);

    /// <returns>Null also if the encounter has no team selection, and is entered at once.</returns>
    public static CharacterSelectionUI? TryOpenCharacterSelectUI(this CombatPhaseInitInfo initInfo)
    {
        if (initInfo.EncounterCard is { m_skipCharacterSelect: false })
            return CharacterSelectionUI.OpenUI(initInfo, initInfo.OwnerOnScreen()?.GetCharacterSelectUITID() ?? tid.NULL);
        if (initInfo.EncounterCard is not null)
            initInfo.EnterEncounter();
        return null;
    }

    public static bool CanFightCombat(this CombatPhaseInitInfo initInfo) => initInfo.OwnerOnScreen()?.CanFightCombat(initInfo) ?? false;

    public static bool CanPracticeCombat(this CombatPhaseInitInfo initInfo) =>
        initInfo.OwnerOnScreen()?.CanPracticeCombat(initInfo) ?? false;

    public static void PracticeEncounter(this CombatPhaseInitInfo initInfo) =>
        initInfo.OwnerOnScreen()?.PracticeEncounter(initInfo, OnEntryAnswered);

    public static void EnterEncounter(this CombatPhaseInitInfo initInfo) =>
        initInfo.OwnerOnScreen()?.EnterEncounter(initInfo, OnEntryAnswered);

    private static void OnEntryAnswered(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        // Guilds show their own error messages, and offer no retry. So the player may press the button again.
        if (status == PlayerDataResponseStatus.GuildError)
        {
            UIManager.Instance.GetUI<CharacterSelectionUI>()?.OnEntryRefused();
            return;
        }

        // The dungeon has closed. A retry can't help, but the game's state is still correct.
        if (status is PlayerDataResponseStatus.DungeonRecentlyClosed or PlayerDataResponseStatus.DungeonBlockedBySchedule)
        {
            ServiceManager.ShowErrorMessage(status, nameof(EnterEncounter), CloseTheDungeon);
            return;
        }

        // The entry may have been paid for although the answer was lost. Reloading the data gives the price back, but a retry would cost it
        // again. Fights on a board are free.
        var isAnswerLost = status is PlayerDataResponseStatus.ServerResponseNull or PlayerDataResponseStatus.ServerResponseCorrupt;
        if (isAnswerLost && initInfo.Owner is not BoardEncounterOwner)
        {
            ServiceManager.ShowErrorMessage(status, nameof(EnterEncounter), PlayerDataManager.Instance.ForcePlayerDataReload);
            return;
        }

        if (status != PlayerDataResponseStatus.None)
            ServiceManager.ShowErrorMessage(
                status, initInfo.IsPractice ? initInfo.PracticeEncounter : initInfo.EnterEncounter, initInfo.CancelEncounter, nameof(EnterEncounter));
        initInfo.OwnerOnScreen()?.OnEnterEncounterResult(initInfo, status);
    }

    /// <summary>
    /// Gives up entering the battle. During a tutorial, this quits the game. In the hub, the player can continue. Elsewhere the game's state
    /// is unknown, so it returns to the title screen.
    /// </summary>
    private static void CancelEncounter(this CombatPhaseInitInfo initInfo)
    {
        CloseTeamSelection();
        if (ITutorialService.IsTeaching)
            App.Current.Quit();
        else if (GameManager.Instance.CurrentGamePhase is HomePhase)
            initInfo.NotifyCancelled();
        else
            GameManager.Instance.SetNextPhase(new LobbyPhase());
    }

    private static void CloseTheDungeon()
    {
        CloseTeamSelection();
        UIManager.CloseUI(UIManager.Instance.GetUI<DungeonDifficultyListUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<DungeonUI>());
    }

    private static void CloseTeamSelection() => UIManager.CloseUI(UIManager.Instance.GetUI<CharacterSelectionUI>());
}
