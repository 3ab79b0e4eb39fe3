namespace MORV.Client;

/// <summary>The way from a battle's set-up into the battle.</summary>
public static class CombatPhaseInitInfo_Extension
{
    public static IEncounterOwnerOnScreen? OwnerOnScreen(this CombatPhaseInitInfo initInfo) =>
        OnScreen.Of<IEncounterOwnerOnScreen>(initInfo.Owner);

    public static bool CanBeWon(this CombatPhaseInitInfo initInfo) => initInfo.OwnerOnScreen()?.CanBeWon ?? true;

    /// <returns>Null also when the encounter lets the player choose no team, and is entered at once.</returns>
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
        // A guild explains its own refusals, and offers no other try. So the player may press the button again.
        if (status == PlayerDataResponseStatus.GuildError)
        {
            UIManager.Instance.GetUI<CharacterSelectionUI>()?.OnEntryRefused();
            return;
        }

        // Its time is over: trying again can't help, and the game still knows where it stands.
        if (status is PlayerDataResponseStatus.DungeonRecentlyClosed or PlayerDataResponseStatus.DungeonBlockedBySchedule)
        {
            ServiceManager.ShowErrorMessage(status, nameof(EnterEncounter), CloseTheDungeon);
            return;
        }

        // The same in a guild's event, where somebody else may have been quicker.
        if (status is PlayerDataResponseStatus.GuildEncounterComplete or PlayerDataResponseStatus.GuildActivityNotActive
            or PlayerDataResponseStatus.GuildNoSuchEncounter)
        {
            ServiceManager.ShowErrorMessage(status, nameof(EnterEncounter), CloseTeamSelection);
            return;
        }

        // It may have been paid for all the same. A full load gives that back, but another try would be paid again. On a board fights are free.
        var isAnswerLost = status is PlayerDataResponseStatus.ServerResponseNull or PlayerDataResponseStatus.ServerResponseCorrupt;
        if (isAnswerLost && initInfo.Owner is not BoardEncounterOwner)
        {
            ServiceManager.ShowErrorMessage(status, nameof(EnterEncounter), PlayerDataManager.Instance.ForcePlayerDataReload);
            return;
        }

        // No try is left, or the run has ended while the team was chosen: it would only be refused again.
        if (status is PlayerDataResponseStatus.AttemptsExhausted or PlayerDataResponseStatus.TowerNotInSession
            or PlayerDataResponseStatus.InvalidBoard)
            ServiceManager.ShowErrorMessage(status, nameof(EnterEncounter), initInfo.CancelEncounter);
        else if (status != PlayerDataResponseStatus.None)
            ServiceManager.ShowErrorMessage(
                status, initInfo.IsPractice ? initInfo.PracticeEncounter : initInfo.EnterEncounter, initInfo.CancelEncounter, nameof(EnterEncounter));
        initInfo.OwnerOnScreen()?.OnEnterEncounterResult(initInfo, status);
    }

    /// <summary>
    /// The hub can simply go on. Anywhere else the game no longer knows where it stands, and begins again; in the middle of a lesson
    /// from its very start.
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
