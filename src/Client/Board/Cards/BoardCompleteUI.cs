namespace MORV.Client;

/// <summary>
/// The screen after a board's story was completed, which also shows what was unlocked. Game modes with a different ending derive from this
/// class, and leave out parts of the layout.
/// </summary>
public class BoardCompleteUI : BoardCardUI
{
    [FromLayout] private readonly SceneObject? m_progress;
    [FromLayout] private readonly Label? m_progressText;
    [FromLayout] private readonly Image? m_progressBar;
    [FromLayout] private readonly SceneObject? m_unlockedBoard;
    [FromLayout] private readonly Image? m_unlockedBoardIcon;
    [FromLayout] private readonly Label? m_unlockedBoardNameText;
    [FromLayout] private readonly DisplayInfoListVisual? m_unlocks;
    [FromLayout] private readonly SceneObject? m_unlocksCaption;
    [FromLayout] private readonly CharacterRenderPanel? m_token;

    /// <summary>The completed board.</summary>
    protected BoardTemplate Board => Game.CurrentBoardInstance.Template;

    /// <summary>Null if the player isn't on a board.</summary>
    public static BoardGamePhase? GetBoardPhase() => GameManager.HasInstance ? GameManager.Instance.CurrentGamePhase as BoardGamePhase : null;

    public static int GetBoardTID() => GetBoardPhase()?.BoardTID ?? tid.NULL;

    /// <param name="layoutTID">The layout of this screen or of a derived one.</param>
    public static void OpenUI(int layoutTID, BoardGameInstance game, Action onClose) =>
        Open<BoardCompleteUI>(layoutTID, game, onClose)?.Refresh();

    protected virtual void Refresh()
    {
        var session = Game.GameSession;
        var board = Board;
        var isJourney = session.AdventureMapSettings.IsJourneyBoard(board.TID);
        Page.Show(
            isJourney ? "MAP_JOURNEY_DONE" : Game.IsFinalCampaignBoard ? "TABLE_CAMPAIGN_DONE" : "TABLE_BOARD_DONE",
            board.Appearance?.SpriteTID ?? tid.NULL, board.Appearance?.Name, isJourney ? "MAP_JOURNEY_DONE_TEXT" : "TABLE_BOARD_DONE_TEXT");
        ShowCompletedBoardCount(session, board.TID);

        var next = session.Loader.LoadAsset<DescriptorTemplate>(board.NextBoardUnlockedDescriptorTID);
        m_unlockedBoard?.IsActive = next is not null;
        m_unlockedBoardIcon?.ApplySprite(session.BoardSettings.GetNextBoardSpriteTID(board.TID, session.Loader));
        m_unlockedBoardNameText?.SetText(next?.DisplayName);

        var unlocks = isJourney ? [] : board.AdditionalUnlockDescriptorTIDs;
        m_unlocksCaption?.IsActive = unlocks.Count > 0;
        m_unlocks?.Initialize(AccountingHelpers.GetDisplayInfos(session, unlocks), nameof(BoardCompleteUI));
        m_token?.Initialize(
            session.BoardTokenBaseCustomizationOptionTID, session.BoardTokenPose, session.BoardTokenModelTID,
            session.BoardTokenEffectCustomizationOptionTID);
        AudioManager.PlaySound("unfold");
        AudioManager.PlaySound("trophy");
    }

    /// <summary>Goes to the map. If the board doesn't lead there, goes to the next board of the campaign, or home after the last one.</summary>
    protected virtual void OnContinueClickAction()
    {
        var settings = Game.GameSession.BoardSettings;
        if (settings.ShouldOpenAdventureMap(Game.BoardTID))
            SetNextPhase(HomePhase.Destination.AdventureMap);
        else if (settings.GetNextCampaignBoardTID(Game.BoardTID) is not tid.NULL and var next)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(next)));
        else
            SetNextPhase(HomePhase.Destination.None);
    }

    /// <summary>Goes to a destination in the hub, and tells it which board was completed.</summary>
    protected void SetNextPhase(HomePhase.Destination destination) => HomePhase.GoToDestination(new HomePhaseDestinationInfo(
        destination, Game.BoardTID, mapMode: Game.GameSession.AdventureMapSettings.GetMapModeForBoardTID(Game.BoardTID)));

    [FromLayout]
    protected void OnContinueButtonClicked()
    {
        OnContinueClickAction();
        UIManager.CloseUI(this);
    }

    /// <summary>Shows how many campaign boards are completed now. Hidden on all other boards.</summary>
    private void ShowCompletedBoardCount(GameSession session, int boardTID)
    {
        var place = session.BoardSettings.CampaignBoardTIDs.IndexOf(boardTID);
        m_progress?.IsActive = place >= 0;
        m_progressText?.SetText(
            "TABLE_BOARDS_UNFOLDED", MadlibBlock.With("CUR", place + 1).AddArg("MAX", session.BoardSettings.CampaignBoardTIDs.Count));
        m_progressBar?.Fill = (place + 1f) / session.BoardSettings.CampaignBoardTIDs.Count;
    }
}
