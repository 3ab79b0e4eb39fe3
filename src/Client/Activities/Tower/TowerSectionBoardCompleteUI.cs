namespace MORV.Client;

/// <summary>The top floor of a section is won: on to the next, the same once more, or down again.</summary>
public sealed class TowerSectionBoardCompleteUI : BoardCompleteUI
{
    private readonly FoeWindow m_portrait = null!;
    private readonly CurrencyButtonObjects m_replayButton = null!;
    private readonly CurrencyButtonObjects m_continueButton = null!;

    /// <summary>The gift for the first climb is fetched when the player goes on.</summary>
    private readonly Label m_giftText = null!;

    private int m_topFloor;

    private TowerSettings Settings => Game.GameSession.TowerSettings;

    protected override void OnCreated()
    {
        m_continueButton.Initialize(interactable: OnNextSectionButtonClicked);
        m_replayButton.Initialize(interactable: OnReplayButtonClicked);
    }

    protected override void Refresh()
    {
        var (session, tower) = (Game.GameSession, Game.GameSession.BoardSaveData.TowerState);
        m_topFloor = tower.CurrentSessionFloorIndex;
        var isLast = m_topFloor + 1 >= Settings.NumFloors;
        var boss = tower.GetBossForTowerSection(tower.GetStartingFloorOfSectionFromFloor(m_topFloor, session), session);
        Page.Show("BOARD_TALL_CANDLE_NAME", tid.NULL, "TOWER_SECTION_DONE", null);
        Page.SetDescription(isLast ? "TOWER_TOP_TEXT" : "TOWER_SECTION_DONE_TEXT", MadlibBlock.With("AMT", m_topFloor + 1));
        m_giftText.Owner.IsActive = tower.GetFirstClearUnclaimedFloorIndex() != -1;
        m_portrait.Show(Board, session.Loader.LoadAsset<CombatantTemplate>(boss));
        m_replayButton.Initialize("TOWER_AGAIN", Settings.SectionEntranceCost, interactable: true);
        m_continueButton.Initialize("TOWER_HIGHER", Settings.SectionEntranceCost, interactable: true);
        m_continueButton.Owner.IsActive = !isLast;
        AudioManager.PlaySound("trophy");
    }

    /// <summary>Its buttons each have a way of their own.</summary>
    protected override void OnContinueClickAction()
    {
    }

    /// <summary>The screen stays until the phase ends, so that a failed call leaves the player a way on.</summary>
    private static void Climb(int startingFloor)
    {
        if (TowerClimb.CanAffordEntrance())
            TowerClimb.CheckForFirstClearReward(() => TowerClimb.StartTowerSection(startingFloor));
    }

    private void OnReplayButtonClicked() => Climb(Settings.GetStartingFloorOfSection(m_topFloor));

    private void OnNextSectionButtonClicked() => Climb(m_topFloor + 1);

    private void OnJourneyContinueButtonClicked() => SetNextPhase(HomePhase.Destination.Tower);
}
