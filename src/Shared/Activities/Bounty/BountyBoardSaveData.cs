namespace MORV.Shared;

/// <summary>The bounties on the player's board, and the attempts that are left.</summary>
public sealed class BountyBoardSaveData
{
    private const int REFRESH_CHECK_WINDOW_SECONDS = 30;

    public List<BountySaveData> m_bounties = [];

    /// <summary>The number of refreshes so far. A bounty from an earlier refresh remains only while it is being played.</summary>
    public long m_generation;

    /// <summary>When the board is next refreshed, in Unix seconds.</summary>
    public long m_nextRefreshTime;

    public int m_attemptsRemaining;

    public enum BountyState { NotStarted, Started, InSession, Completed }

    public IReadOnlyList<BountySaveData> Bounties => m_bounties;
    public long Generation => m_generation;
    public int AttemptsRemaining { get => m_attemptsRemaining; set => m_attemptsRemaining = value; }
    public DateTime NextRefreshTime => DateTime.UnixEpoch.AddSeconds(m_nextRefreshTime);
    public bool HasActiveBountySessions => m_bounties.Any(bounty => bounty.State == BountyState.InSession);

    /// <summary>Whether the bounties are about to be replaced, or should have been already.</summary>
    public bool IsRefreshDue(DateTime utcNow) => (NextRefreshTime - utcNow).TotalSeconds < REFRESH_CHECK_WINDOW_SECONDS;

    public void ClampNextRefresh(BountyBoardSettings settings, DateTime utcNow) =>
        m_nextRefreshTime = ClockBounds.ClampDeadline(m_nextRefreshTime, utcNow.ToUnixSeconds(), (long)settings.m_bountyRefreshTime);

    public void EnsureValid() => m_bounties ??= [];

    public BountySaveData? FindBountyByBoardTID(int boardTID) => Find(bounty => bounty.BoardTID == boardTID);

    public BountySaveData? FindBountyByID(string? id) => Find(bounty => bounty.ID == id);

    /// <summary>Whether the player can't return to this bounty after leaving it, because the board has been or is about to be refreshed.</summary>
    public bool IsLastChance(BountySaveData bounty, DateTime utcNow) => bounty.Generation < m_generation || utcNow >= NextRefreshTime;

    /// <summary>Replaces the bounty that has the same id, if there is one.</summary>
    public void UpdateBounty(BountySaveData bounty)
    {
        if (m_bounties.FindIndex(held => held.ID == bounty.ID) is not -1 and var index)
            m_bounties[index] = bounty;
    }

    public void AddAttempts(int count) => m_attemptsRemaining += Math.Max(count, 0);

    private BountySaveData? Find(Predicate<BountySaveData> isMeant)
    {
        EnsureValid();
        return m_bounties.Find(isMeant);
    }

    public sealed class BountySaveData
    {
        public string m_id = "";
        public BountyState m_state;
        public long m_generation;
        public int m_boardTID;
        public int m_bountyTileTID;
        public List<SKUAmount> m_rewards = [];

        /// <summary>An index into the side quests of the settings; -1 for none.</summary>
        public int m_sideQuestIndex = -1;

        public List<SKUAmount> m_sideQuestRewards = [];
        private bool m_hasCollectedSideQuestRewards;

        public string ID => m_id;
        public BountyState State => m_state;
        public long Generation => m_generation;
        public int BoardTID => m_boardTID;
        public int BountyTileTID => m_bountyTileTID;
        public IReadOnlyList<SKUAmount> Rewards => m_rewards;
        public int SideQuestIndex => m_sideQuestIndex;
        public IReadOnlyList<SKUAmount> SideQuestRewards => m_sideQuestRewards;
        public bool HasCollectedSideQuestRewards => m_hasCollectedSideQuestRewards;

        public bool IsUnderWay => m_state is BountyState.Started or BountyState.InSession;

        /// <summary>Returns the first reward that isn't player XP, and the first that is.</summary>
        public (SKUAmount? Main, SKUAmount? XP) GetRewards() =>
            (m_rewards.Find(reward => reward.ID != AccountingHelpers.PLAYER_XP_SKU),
                m_rewards.Find(reward => reward.ID == AccountingHelpers.PLAYER_XP_SKU));

        public void MarkSideQuestRewardsCollected() => m_hasCollectedSideQuestRewards = true;

        public bool ShouldSerializem_boardTID() => m_boardTID != tid.NULL;
        public bool ShouldSerializem_bountyTileTID() => m_bountyTileTID != tid.NULL;
        public bool ShouldSerializem_rewards() => m_rewards.Count > 0;
        public bool ShouldSerializem_sideQuestIndex() => m_sideQuestIndex >= 0;
        public bool ShouldSerializem_sideQuestRewards() => m_sideQuestRewards.Count > 0;
        public bool ShouldSerializem_hasCollectedSideQuestRewards() => m_hasCollectedSideQuestRewards;
    }
}
