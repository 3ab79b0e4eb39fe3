namespace MORV.Client;

/// <summary>The screen after the top floor of a section was won. The player can climb the next section, repeat this one, or leave.</summary>
public sealed class TowerSectionBoardCompleteUI : BoardCompleteUI
{
    [FromLayout] private readonly FoePicture m_portrait = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_replayButton = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_continueButton = null!;

    /// <summary>Announces the reward for a first climb. It is claimed when the player continues.</summary>
    [FromLayout] private readonly Label m_giftText = null!;

    private int m_topFloor;

    private TowerSettings Settings => Game.GameSession.TowerSettings;
    private bool HasGift => Game.GameSession.BoardSaveData.TowerState.m_firstClearUnclaimedFloors.Contains(m_topFloor);

    public void OnReplayButtonClicked() => Climb(Settings.GetStartingFloorOfSection(m_topFloor));

    public void OnNextSectionButtonClicked() => Climb(m_topFloor + 1);

    [FromLayout]
    public void OnJourneyContinueButtonClicked() => SetNextPhase(HomePhase.Destination.Tower);

    protected override void OnCreated()
    {
        m_continueButton.Initialize(interactable: OnNextSectionButtonClicked);
        m_replayButton.Initialize(interactable: OnReplayButtonClicked);
    }

    protected override void Refresh()
    {
        var session = Game.GameSession;
        var tower = Game.GameSession.BoardSaveData.TowerState;
        m_topFloor = tower.CurrentSessionFloorIndex;
        var isLast = m_topFloor + 1 >= Settings.NumFloors;
        var boss = tower.GetBossForTowerSection(tower.GetStartingFloorOfSectionFromFloor(m_topFloor, session), session);
        Page.Show("TOWER_SECTION_DONE", tid.NULL, Board.Appearance?.Name, null);
        Page.SetDescription(isLast ? "TOWER_TOP_TEXT" : "TOWER_SECTION_DONE_TEXT", MadlibBlock.With("AMT", m_topFloor + 1));
        m_giftText.Owner.IsActive = HasGift;
        m_portrait.Show(Board, session.Loader.LoadAsset<CombatantTemplate>(boss));
        m_replayButton.Initialize("TOWER_AGAIN", Settings.SectionEntranceCost, interactable: true);
        m_continueButton.Initialize("TOWER_HIGHER", Settings.SectionEntranceCost, interactable: true);
        m_continueButton.Owner.IsActive = !isLast;
        AudioManager.PlaySound("trophy");
    }

    /// <summary>Does nothing, because each button has its own action.</summary>
    protected override void OnContinueClickAction()
    {
    }

    /// <summary>
    /// Starts a section, after the reward for the one that was just won. The screen stays open until the phase ends, so that the player can
    /// try again if a request fails.
    /// </summary>
    private void Climb(int startingFloor)
    {
        if (!TowerClimb.CanAffordEntrance())
            return;
        if (HasGift)
            TowerClimb.ClaimFirstClearReward(m_topFloor, () => TowerClimb.StartTowerSection(startingFloor));
        else
            TowerClimb.StartTowerSection(startingFloor);
    }
}
