namespace MORV.Client;

/// <summary>The story of a board has ended: its dusk turns over into a feast day. Then what that opens, and the way on.</summary>
public sealed class BoardCompleteUI : BoardCardUI
{
    private readonly Image m_foldedPicture = null!;
    private readonly SceneObject m_progress = null!;
    private readonly Label m_progressText = null!;
    private readonly Image m_progressBar = null!;
    private readonly SceneObject m_unlockedBoard = null!;
    private readonly Image m_unlockedBoardIcon = null!;
    private readonly Label m_unlockedBoardNameText = null!;
    private readonly DisplayInfoListVisual m_unlocks = null!;
    private readonly CharacterRenderPanel m_token = null!;

    public static void OpenUI(BoardGameInstance game, Action onClose) =>
        Open<BoardCompleteUI>(MORVUISettings.Instance.m_boardCompleteUITID, game, onClose)?.Refresh();

    private void Refresh()
    {
        var (session, board) = (Game.GameSession, Game.CurrentBoardInstance.Template);
        var isJourney = session.AdventureMapSettings.IsJourneyBoard(board.TID);
        var ending = isJourney ? null : board.m_completedAppearance;
        Page.Show(isJourney ? "MAP_JOURNEY_DONE" : "TABLE_BOARD_DONE", (ending ?? board.m_appearance)?.SpriteTID ?? tid.NULL,
            board.m_appearance?.Name, ending?.Desc ?? (isJourney ? "MAP_JOURNEY_DONE_TEXT" : "TABLE_BOARD_DONE_TEXT"));
        m_foldedPicture.ApplySprite(board.m_appearance?.SpriteTID ?? tid.NULL);
        ShowBoardsUnfolded(session, board.TID);

        var next = session.Loader.LoadAsset<BoardTemplate>(session.BoardSettings.GetNextCampaignBoardTID(board.TID));
        m_unlockedBoard.IsActive = next is not null;
        m_unlockedBoardIcon.ApplySprite(session.BoardSettings.GetNextBoardSpriteTID(board.TID, session.Loader));
        m_unlockedBoardNameText.SetText(
            session.Loader.LoadAsset<DescriptorTemplate>(board.m_nextBoardUnlockedDescriptorTID)?.DisplayName ?? next?.m_appearance?.Name);
        m_unlocks.Initialize(
            AccountingHelpers.GetDisplayInfos(session, isJourney ? [] : board.m_additionalUnlockDescriptorTIDs), nameof(BoardCompleteUI));
        m_token.Initialize(
            session.BoardTokenBaseCustomizationOptionTID, session.BoardTokenPose, session.BoardTokenModelTID,
            session.BoardTokenEffectCustomizationOptionTID);
        AudioManager.PlaySound("unfold");
        AudioManager.PlaySound("trophy");
    }

    /// <summary>How far the campaign has come with this board. Any other board shows nothing.</summary>
    private void ShowBoardsUnfolded(GameSession session, int boardTID)
    {
        int place = session.BoardSettings.m_campaignBoardTIDs.IndexOf(boardTID);
        m_progress.IsActive = place >= 0;
        m_progressText.SetText(
            "TABLE_BOARDS_UNFOLDED", MadlibBlock.With("CUR", place + 1).AddArg("MAX", session.BoardSettings.m_campaignBoardTIDs.Count));
        m_progressBar.Fill = (place + 1f) / session.BoardSettings.m_campaignBoardTIDs.Count;
    }

    private void OnContinueButtonClicked()
    {
        var settings = Game.GameSession.BoardSettings;
        var next = settings.ShouldOpenAdventureMap(Game.BoardTID) ? tid.NULL : settings.GetNextCampaignBoardTID(Game.BoardTID);
        if (next == tid.NULL)
            HomePhase.GoToAdventureMapBoard(Game.BoardTID);
        else
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(next)));
        UIManager.CloseUI(this);
    }
}
