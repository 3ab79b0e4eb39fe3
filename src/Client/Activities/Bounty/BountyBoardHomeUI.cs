namespace MORV.Client;

/// <summary>The bounty board: its notices, the tries that are left, and the time until new ones are pinned up.</summary>
public sealed class BountyBoardHomeUI : Component
{
    private readonly EntryListElement m_bountyEntries = null!;
    private readonly Label m_attemptRemainingText = null!;
    private readonly CountdownTimer m_timeLeft = null!;
    private readonly int m_entryTID;

    private static BountyBoardSaveData Data => Session.BoardSaveData.BountyBoardData;

    public static void OpenUI() =>
        UIManager.OpenTracked<BountyBoardHomeUI>(MORVUISettings.Instance.m_bountyBoardHomeUITID)?.Initialize();

    protected override void OnCreated() => m_timeLeft.OnCountdownComplete = GetUpdatedBountyData;

    protected override void OnActivated() => Listen(Session, nameof(Session.OnBountyBoardDataUpdated), RefreshUI);

    private static void GetUpdatedBountyData() => PlayerDataManager.Instance.CheckForBountyBoardUpdates(
        null, new AlwaysReloadNetworkErrorHandler(GetUpdatedBountyData));

    private void Initialize()
    {
        RefreshUI();
        GetUpdatedBountyData();
    }

    private void RefreshUI()
    {
        m_timeLeft.SetEndTime(Data.NextRefreshTime);
        m_attemptRemainingText.SetText("BOUNTY_TRIES",
            MadlibBlock.With("MIN", Data.m_attemptsRemaining).AddArg("MAX", Session.BountyBoardSettings.GetMaxAttempts(Session)));
        m_bountyEntries.ClearEntries();
        foreach (var (index, bounty) in Data.m_bounties.Index())
            m_bountyEntries.AddEntry<BountyBoardHomeUIEntry>(m_entryTID)?.Initialize(bounty, index);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
