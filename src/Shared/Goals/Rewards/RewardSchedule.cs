using MORV.Shared;

namespace Platform.PeriodicRewards;

/// <summary>A calendar with an entry for each day of rewards.</summary>
[CreateETLObjectType("rewardschedule")]
public sealed class RewardSchedule : TemplateObject
{
    public List<RewardEntry> m_rewardList = [];

    /// <summary>Whether the calendar is used; otherwise it is skipped.</summary>
    public bool m_enabled = true;

    [TemplateIDField(typeof(Sprite))] private readonly int m_bannerImageTID;

    public bool Enabled => m_enabled;
    public int BannerImageTID => m_bannerImageTID;
    public IReadOnlyList<RewardEntry> RewardList => m_rewardList;
    public int Count => m_rewardList?.Count ?? 0;

    /// <returns>Null if there is no such day.</returns>
    public RewardEntry? GetReward(int index) => index >= 0 && index < Count ? m_rewardList[index] : null;

    [PublicAPI]
    public bool CanAwardBonus(int rewardIndex, int bonusLevel) => GetReward(rewardIndex)?.CanAwardBonus(bonusLevel) == true;
}

/// <summary>The reward of one day in a calendar.</summary>
public sealed class RewardEntry : AutoPropertyBase
{
    /// <summary>Shown in place of the reward's own picture; 0 for none.</summary>
    [TemplateIDField(typeof(Sprite))] private readonly int m_overrideImageTID;

    [ReorderableListField] public List<SKUAmount> m_skus = [];

    /// <summary>The VIP level from which the bonus is added; -1 for any.</summary>
    public int m_bonusThreshold = -1;

    [ReorderableListField] public List<SKUAmount> m_bonusSkus = [];

    public int OverrideImageTID => m_overrideImageTID;
    public IReadOnlyList<SKUAmount> SKUs => m_skus;
    public int BonusThreshold => m_bonusThreshold;
    public IReadOnlyList<SKUAmount> BonusSKUs => m_bonusSkus;

    public SKUAmount? GetSKUAtIndex(int index) => m_skus.ElementAtOrDefault(index);

    public SKUAmount? GetBonusSKUAtIndex(int index) => m_bonusSkus.ElementAtOrDefault(index);

    public bool CanAwardBonus(int bonusLevel) => m_bonusSkus.Count > 0 && bonusLevel >= m_bonusThreshold;

    public void AddReward(List<SKUAmount> rewards, int bonusLevel)
    {
        rewards.AddRange(m_skus);
        if (CanAwardBonus(bonusLevel))
            rewards.AddRange(m_bonusSkus);
    }
}
