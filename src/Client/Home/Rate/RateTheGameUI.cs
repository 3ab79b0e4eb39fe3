namespace MORV.Client;

/// <summary>Asks the player to rate the game where it was bought: now, another time, or never.</summary>
public sealed class RateTheGameUI : Component
{
    private readonly SceneObject m_neverButton = null!;

    /// <summary>What the first rating gives.</summary>
    private readonly CommunityLinkEntry? m_communityLinkEntry;

    private RateTheGameSaveData? m_uiState;
    private Action? m_onRateTheGameClicked, m_onClose;

    /// <summary>The first time of all it only notes the board that the player is on, and closes at once.</summary>
    public void Initialize(Action? onRateTheGameClicked, Action? onClosed)
    {
        (m_onRateTheGameClicked, m_onClose) = (onRateTheGameClicked, onClosed);
        m_uiState = SaveDataManager.Instance.GetRateTheGameState();
        if (m_uiState.CurrentBoardTID == tid.NULL)
            OnClose();
        else
            m_neverButton.IsActive = !m_uiState.IsFirstTimeEver;
    }

    private void OnConfirmButtonClicked()
    {
        m_uiState?.IsGameRated = true;
        m_onRateTheGameClicked?.Invoke();
        m_communityLinkEntry?.CollectReward();
        OnClose();
    }

    private void OnNotNowButtonClicked()
    {
        if (m_uiState is { } state)
        {
            state.AlreadyPromptedForCurrentBoard |= Session.HasCompletedBoard(state.CurrentBoardTID);
            state.IsFirstTimeEver = false;
        }
        OnClose();
    }

    private void OnNeverButtonClicked()
    {
        m_uiState?.NeverShow = true;
        OnClose();
    }

    private void OnClose()
    {
        if (m_uiState is { } state)
        {
            if (state.CurrentBoardTID != Session.CurrentCampaignBoard)
                (state.CurrentBoardTID, state.AlreadyPromptedForCurrentBoard) = (Session.CurrentCampaignBoard, false);
            SaveDataManager.Instance.ApplyRateTheGameState(state);
        }
        m_onClose?.Invoke();
        if (UIManager.IsUsable)
            UIManager.CloseUI(this);
    }
}
