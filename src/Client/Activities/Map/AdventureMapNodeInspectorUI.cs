namespace MORV.Client;

/// <summary>The inspector for a board of the story: the player's progress, and the rewards of the current step.</summary>
public sealed class AdventureMapNodeInspectorUI : MapNodeInspectorUI
{
    private const string ADVENTURE_NODE_INSPECTION_UI_MARKER = "Adventure Node Inspection UI";

    [FromLayout] private readonly SceneObject m_completedRoot = null!;
    [FromLayout] private readonly Label m_campaignRewardsLabel = null!;

    public void OpenBoard() => AdventureMapAppearanceVisual.OpenBoard(LevelInfo?.BoardTID ?? tid.NULL);

    protected override void Refresh()
    {
        if (LevelInfo?.IsCampaign(Session) == true)
            base.Refresh();
        else
            SetAsComingSoon();
    }

    protected override void SetAsComingSoon()
    {
        m_completedRoot.IsActive = m_campaignRewardsLabel.Owner.IsActive = false;
        base.SetAsComingSoon();
    }

    protected override LocalizationText GetCaption(BoardTemplate board) =>
        !m_isUnlocked ? "MAP_BOARD_FOLDED" : m_isCampaignComplete ? "MAP_BOARD_DONE" : "MAP_BOARD";

    protected override void RefreshButtons(bool isValid, bool isInProgress, bool canRestart, bool wasEverCompleted)
    {
        m_completedRoot.IsActive = m_isCampaignComplete;
        m_startBtnGroup.Owner.IsActive = !m_isCampaignComplete;
        m_startBtnGroup.SetInitialInteractableState(isValid && m_isUnlocked && !isInProgress);
        m_startBtnGroup.SetInteractable(isValid && m_isUnlocked);
    }

    protected override void RefreshRewards()
    {
        m_rewardRoot.IsActive = m_campaignRewardsLabel.Owner.IsActive = m_isUnlocked && !m_isCampaignComplete;
        if (m_rewardRoot.IsActive)
            ShowRewards(
                m_boardTemplate!.GetStoryQuest(PlayerDataManager.Instance.GetStoryStepIndex(m_boardTemplate.TID), 0),
                ADVENTURE_NODE_INSPECTION_UI_MARKER);
    }

    protected override void OnStartButtonClicked() => OpenBoard();

    protected override void OnContinueButtonClicked() => OpenBoard();
}
