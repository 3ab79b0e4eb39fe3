namespace MORV.Client;

/// <summary>The panel of the bounty board: its notices, the remaining attempts, and the time until new notices arrive.</summary>
public sealed class BountyBoardHomeUI : Component, IHomeMap
{
    [FromLayout] private readonly EntryListElement m_bountyEntries = null!;
    [FromLayout] private readonly Label m_attemptRemainingText = null!;
    [FromLayout] private readonly CountdownTimer m_timeLeft = null!;
    [FromLayout] private readonly SceneObject m_loadingAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_entryTID;

    /// <summary>0 if there is none.</summary>
    [FromLayout, TemplateIDField] private readonly int m_tutorialTID;

    private Action<bool>? m_onCloseMapAndUI;

    private static BountyBoardSaveData Data => Session.BoardSaveData.BountyBoardData;

    /// <param name="onCloseMapAndUI">Called on closing, with whether the hub opens again.</param>
    public void Initialize(Action<bool> onCloseMapAndUI)
    {
        m_onCloseMapAndUI = onCloseMapAndUI;
        ResetUI();
        GetUpdatedBountyData();
        TutorialQueue.TryQueue(m_tutorialTID);
        PlayerDataManager.Instance.MarkBountyBoardSeen();
    }

    public void ShowLoading(bool isLoading) => m_loadingAnchor.IsActive = isLoading;

    public void CloseMap() => Close(reopenHomeUI: false);

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.BountyBoardHowItWorksUITID);

    [FromLayout]
    public void OnCloseClicked() => Close(reopenHomeUI: true);

    protected override void OnCreated() => m_timeLeft.OnCountdownComplete = ResetUI;

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnBountyBoardDataUpdated), ResetUI);
        Listen(typeof(PlayerDataManager), nameof(PlayerDataManager.OnUnseenBountyBoardChanged), MarkNewNoticesSeen);

        // Players without attempts are sent to the patronage screen, where they can get more.
        Listen(Session, nameof(Session.OnVipProgressUpdated), ResetUI);
    }

    protected override void OnDeactivated() => CloseMap();

    /// <summary>New notices may arrive while the player is looking at the board.</summary>
    private static void MarkNewNoticesSeen()
    {
        if (PlayerDataManager.Instance.IsBountyBoardUnseen())
            PlayerDataManager.Instance.MarkBountyBoardSeen();
    }

    private void GetUpdatedBountyData()
    {
        ShowLoading(true);
        PlayerDataManager.Instance.CheckForBountyBoardUpdates(_ =>
        {
            ResetUI();
            ShowLoading(false);
        }, new AlwaysReloadNetworkErrorHandler(GetUpdatedBountyData));
    }

    private void ResetUI()
    {
        RestartTimer();
        RefreshUI();
    }

    private void RestartTimer() => m_timeLeft.SetEndTime(Data.NextRefreshTime);

    private void RefreshUI()
    {
        m_attemptRemainingText.SetText("BOUNTY_TRIES",
            MadlibBlock.With("MIN", Data.AttemptsRemaining).AddArg("MAX", Session.BountyBoardSettings.GetMaxAttempts(Session)));
        m_bountyEntries.ClearEntries();
        foreach (var (index, bounty) in Data.Bounties.Index())
            m_bountyEntries.AddEntry<BountyBoardHomeUIEntry>(m_entryTID)?.Initialize(bounty, index);
    }

    private void Close(bool reopenHomeUI)
    {
        var onClose = m_onCloseMapAndUI;
        m_onCloseMapAndUI = null;
        onClose?.Invoke(reopenHomeUI);
    }
}
