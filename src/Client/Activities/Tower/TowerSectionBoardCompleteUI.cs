namespace MORV.Client;

/// <summary>The top floor of a section is won: on to the next, the same once more, or down again.</summary>
public sealed class TowerSectionBoardCompleteUI : BoardCardUI
{
    private readonly FoeWindow m_portrait = null!;
    private readonly CurrencyButtonObjects m_replayButton = null!;
    private readonly CurrencyButtonObjects m_continueButton = null!;

    private int m_topFloor;

    private TowerSettings Settings => Game.GameSession.TowerSettings;

    public static void OpenUI(BoardGameInstance game, Action onClose) =>
        Open<TowerSectionBoardCompleteUI>(MORVUISettings.Instance.m_towerSectionCompleteUITID, game, onClose)?.Refresh();

    protected override void OnCreated()
    {
        m_continueButton.Initialize(interactable: OnNextSectionButtonClicked);
        m_replayButton.Initialize(interactable: OnReplayButtonClicked);
    }

    /// <summary>The screen stays until the phase ends, so that a failed call leaves the player a way on.</summary>
    private static void Climb(int startingFloor)
    {
        if (TowerClimb.CanAffordEntrance())
            TowerClimb.ClaimFirstClearRewards(() => TowerClimb.StartTowerSection(startingFloor));
    }

    private void Refresh()
    {
        var (session, tower) = (Game.GameSession, Game.GameSession.BoardSaveData.TowerState);
        m_topFloor = tower.m_currentSessionFloorIndex;
        var isLast = m_topFloor + 1 >= Settings.NumFloors;
        var section = tower.m_towerSectionData.GetValueOrDefault(Settings.GetStartingFloorOfSection(m_topFloor));
        Page.Show("BOARD_TALL_CANDLE_NAME", tid.NULL, "TOWER_SECTION_DONE", null);
        Page.SetDescription(isLast ? "TOWER_TOP_TEXT" : "TOWER_SECTION_DONE_TEXT", MadlibBlock.With("AMT", m_topFloor + 1));
        m_portrait.Show(Game.CurrentBoardInstance.Template, session.GetLeader(section?.m_bossEncounterTID ?? tid.NULL));
        m_replayButton.Initialize("TOWER_AGAIN", Settings.m_sectionEntranceCost, interactable: true);
        m_continueButton.Initialize("TOWER_HIGHER", Settings.m_sectionEntranceCost, interactable: true);
        m_continueButton.Owner.IsActive = !isLast;
        AudioManager.PlaySound("trophy");
    }

    private void OnReplayButtonClicked() => Climb(Settings.GetStartingFloorOfSection(m_topFloor));

    private void OnNextSectionButtonClicked() => Climb(m_topFloor + 1);

    private void OnBackButtonClicked() => HomePhase.GoToDestination(HomePhase.Destination.Tower);
}
