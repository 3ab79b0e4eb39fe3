using DayReward = Platform.PeriodicRewards.RewardEntry;

namespace MORV.Client;

/// <summary>A line in the calendar that announces a later reward: when, what and how much.</summary>
public sealed class DailyRewardPreview : Component
{
    [FromLayout] private readonly Label m_when = null!, m_amount = null!;
    [FromLayout] private readonly Image m_icon = null!;

    /// <param name="reward">Null hides the line.</param>
    /// <param name="day">Counted from 1.</param>
    /// <param name="isForPatrons">Whether to show the amount that patrons get, even if the player isn't one.</param>
    public void Show(DayReward? reward, int day, LocalizationText when, bool isForPatrons)
    {
        Owner.IsActive = reward is not null;
        if (reward is null)
            return;
        var info = AccountingHelpers.GetDisplayInfos(Session, [reward.GetSKUAtIndex(0)]).OfType<MORVDisplayInfo>().FirstOrDefault();
        var getsBonus = isForPatrons || Session.UserSaveData.VipProgression.Level >= reward.BonusThreshold;
        var bonus = getsBonus ? reward.GetBonusSKUAtIndex(0)?.Amount ?? 0 : 0;
        m_when.SetText(when, MadlibBlock.With("NUMBER", day).AddArg("AMT", reward.BonusThreshold));
        m_icon.ApplySprite(reward.OverrideImageTID != tid.NULL ? reward.OverrideImageTID : info?.SpriteTID ?? tid.NULL);
        m_amount.SetText(bonus > 0 ? "EVENING_AMOUNT_AND_BONUS" : "EVENING_AMOUNT",
            MadlibBlock.With("AMT", reward.GetSKUAtIndex(0)?.Amount ?? 0).AddArg("MAX", bonus));
    }
}
