using Platform.DailyRewards;
using Platform.PeriodicRewards;
using DayReward = Platform.PeriodicRewards.RewardEntry;

namespace MORV.Client;

/// <summary>
/// The calendar of daily rewards, with an entry for each day. If the player leaves while a reward is waiting, it is claimed first.
/// </summary>
public class DailyRewardsUI : Component
{
    /// <summary>The length of a new player's calendar, which has a screen of its own.</summary>
    private const int NEW_PLAYER_DAYS = 7;

    private const string CLAIM_REWARD = "CLAIMREWARD";

    [FromLayout] private readonly Image? m_bannerImage;
    [FromLayout] private readonly EntryListElement m_entryParent = null!;

    /// <summary>Shows the next day a second time, in a larger size.</summary>
    [FromLayout] private readonly DailyRewardEntry? m_detailEntry;

    [FromLayout] private readonly List<DailyRewardPreview> m_previews = [];
    [FromLayout] private readonly CoreButton? m_claimButton;
    [FromLayout] private readonly int m_normalEntryTID, m_rowEndEntryTID;
    [FromLayout] private readonly int m_entrysPerRow = 5;

    private bool m_closeAfterRewardClaimed;

    private static MORVDailyRewardsManager? Manager => MORVDailyRewardsManager.Instance;

    /// <returns>Null if there is no calendar.</returns>
    public static DailyRewardsUI? OpenUI()
    {
        if (Manager?.CurrentDailyLoginSchedule is not { } schedule)
            return null;
        var screen = UIManager.OpenTracked<DailyRewardsUI>(schedule.Count == NEW_PLAYER_DAYS
            ? MORVUISettings.Instance.DailyRewardsNewPlayerUITID
            : MORVUISettings.Instance.DailyRewards30DayUITID);
        screen?.Initialize();
        return screen;
    }

    /// <summary>Claims today's reward. Also called by the screen's button.</summary>
    [FromLayout]
    public void EarnRewardAutomatic()
    {
        if (Manager?.RewardAvailable != true)
            return;
        LoadingOverlay.Push(CLAIM_REWARD);
        SendClaim();
    }

    public void OnDailyRewardEntryClicked(DailyRewardEntry entry) => EarnRewardAutomatic();

    [FromLayout]
    public void OnClose() => TryCloseUI();

    public void TryCloseUI()
    {
        m_closeAfterRewardClaimed = Manager?.RewardAvailable == true;
        if (m_closeAfterRewardClaimed)
            EarnRewardAutomatic();
        else
            CloseUI();
    }

    public void CloseUI() => UIManager.CloseUI(this);

    public void CreateEntries(RewardSchedule? schedule)
    {
        if (schedule is null || Manager is not { } manager)
            return;
        var next = manager.RewardIndex;
        var isWaiting = manager.RewardAvailable;
        foreach (var (index, reward) in schedule.RewardList.Index())
            CreateEntry(reward, index, claimed: index < next, canBeClaimed: isWaiting && index == next);

        m_bannerImage?.ApplySprite(schedule.BannerImageTID);
        m_claimButton?.IsInteractable = isWaiting;
        ShowDetails(schedule, next, isWaiting);
    }

    public void CreateEntry(DayReward reward, int index, bool claimed, bool canBeClaimed)
    {
        var isRowEnd = (index + 1) % m_entrysPerRow == 0;
        m_entryParent.AddEntry<DailyRewardEntry>(isRowEnd ? m_rowEndEntryTID : m_normalEntryTID)
            ?.Initialize(this, reward, index + 1, claimed, canBeClaimed);
    }

    public void DestroyEntries() => m_entryParent.ClearEntries();

    public void SendClaim()
    {
        var check = Manager!.CheckResponse;
        if (!Manager.ClaimRewards(Manager.DailyLoginScheduleSetTID, (code, claimed) => ClaimRewardsCallback(code, claimed, check)))
            Manager.ShowClaimRewardSendFailedError(SendClaim, GiveUp);
    }

    public void ClaimRewardsCallback(DailyRewardsErrorCode code, ClaimRewardsResponse? response, CheckRewardResponse? check)
    {
        if (code is not (DailyRewardsErrorCode.None or DailyRewardsErrorCode.AlreadyClaimed))
        {
            Manager!.ShowClaimRewardErrorMessage(code, SendClaim, code == DailyRewardsErrorCode.ServerResponseNull ? ReloadAfterLostAnswer : GiveUp);
            return;
        }
        CancelClaim();
        if (response is null)
        {
            ReloadAfterLostAnswer();
            return;
        }
        Manager!.ClearRewardAvailable();
        ClaimEntryVisual(check?.m_rewardIndex ?? -1);
        ShowClaimedReward(response);
    }

    public static void CancelClaim() => LoadingOverlay.Pop(CLAIM_REWARD);

    public void ClaimEntryVisual(int index)
    {
        m_entryParent.GetEntry<DailyRewardEntry>(index)?.Claimed();
        if (index >= 0)
            m_detailEntry?.Claimed();
        m_claimButton?.IsInteractable = false;
    }

    public void ShowClaimedReward(ClaimRewardsResponse response)
    {
        var rewards = (response as MORVClaimRewardsResponse)?.ModificationsMessage.GetRewards() ?? [];
        if (rewards.Count == 0)
            rewards = [.. AccountingHelpers.GetDisplayInfos(Session, response.m_rewards)];
        RewardsUI.OpenUI(rewards);
        if (m_closeAfterRewardClaimed)
            CloseUI();
    }

    public virtual void Initialize()
    {
        m_closeAfterRewardClaimed = false;
        RecreateEntries();
    }

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries(Manager?.CurrentDailyLoginSchedule);
    }

    protected override void OnActivated() => ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.DailyRewardsResourcesState);

    /// <summary>Removes the loading overlay, however the screen was closed.</summary>
    protected override void OnDeactivated()
    {
        CancelClaim();
        ResourcesUI.PopResourcesState(this);
    }

    /// <summary>Shows the next day, or the last one if all have been claimed, and below it what comes later.</summary>
    private void ShowDetails(RewardSchedule schedule, int next, bool isWaiting)
    {
        var shown = Math.Min(next, schedule.Count - 1);
        if (schedule.GetReward(shown) is { } reward)
            m_detailEntry?.Initialize(this, reward, shown + 1, claimed: shown < next, canBeClaimed: isWaiting);

        var after = shown + 1;
        var bonus = NextBonus(schedule, shown + 1);
        m_previews.ElementAtOrDefault(0)?.Show(schedule.GetReward(after), after + 1, isWaiting ? "EVENING_TOMORROW" : "EVENING_DAY", isForPatrons: false);
        m_previews.ElementAtOrDefault(1)?.Show(schedule.GetReward(bonus), bonus + 1, "EVENING_FOR_PATRONS", isForPatrons: true);
    }

    private static int NextBonus(RewardSchedule schedule, int from) =>
        Enumerable.Range(from, Math.Max(schedule.Count - from, 0)).FirstOrDefault(index => schedule.GetReward(index)!.BonusSKUs.Count > 0, -1);

    /// <summary>Gives up the claim. The reward keeps waiting, but if the player was about to leave, the screen closes.</summary>
    private void GiveUp()
    {
        CancelClaim();
        if (m_closeAfterRewardClaimed)
            CloseUI();
        m_closeAfterRewardClaimed = false;
    }

    /// <summary>Only the answer was lost, so the reward may have been claimed. If so, it arrives with the player's data.</summary>
    private void ReloadAfterLostAnswer()
    {
        GiveUp();
        PlayerDataManager.Instance.ForcePlayerDataReload();
    }
}
