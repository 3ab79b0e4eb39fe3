namespace MORV.Client;

/// <summary>Asks the player to rate the game in the store: now, later, or never.</summary>
public sealed class RateTheGameUI : Component
{
    [FromLayout] private readonly SceneObject m_neverButton = null!;

    /// <summary>The reward for the first rating.</summary>
    [FromLayout] private readonly CommunityLinkEntry? m_communityLinkEntry;

    private RateTheGameSaveData? m_uiState;
    private Action? m_onRateTheGameClicked, m_onClose;

    /// <summary>Shows the question. The very first time, the current board is only recorded, and the screen closes at once.</summary>
    public void Initialize(Action? onRateTheGameClicked, Action? onClosed)
    {
        m_onRateTheGameClicked = onRateTheGameClicked;
        m_onClose = onClosed;
        m_uiState = SaveDataManager.Instance.GetRateTheGameState();
        if (m_uiState.CurrentBoardTID == tid.NULL)
            OnClose();
        else
            m_neverButton.IsActive = !m_uiState.IsFirstTimeEver;
    }

    [FromLayout]
    public void OnConfirmButtonClicked()
    {
        m_uiState?.IsGameRated = true;
        m_onRateTheGameClicked?.Invoke();
        m_communityLinkEntry?.CollectReward();
        OnClose();
    }

    [FromLayout]
    public void OnNotNowButtonClicked()
    {
        if (m_uiState is { } state)
        {
            state.AlreadyPromptedForCurrentBoard |= Session.HasCompletedBoard(state.CurrentBoardTID);
            state.IsFirstTimeEver = false;
        }
        OnClose();
    }

    [FromLayout]
    public void OnNeverButtonClicked()
    {
        m_uiState?.NeverShow = true;
        OnClose();
    }

    public void OnClose()
    {
        if (m_uiState is { } state)
        {
            if (state.CurrentBoardTID != Session.CurrentCampaignBoard)
            {
                state.CurrentBoardTID = Session.CurrentCampaignBoard;
                state.AlreadyPromptedForCurrentBoard = false;
            }
            SaveDataManager.Instance.ApplyRateTheGameState(state);
        }
        m_onClose?.Invoke();
        if (UIManager.IsUsable)
            UIManager.CloseUI(this);
    }
}
