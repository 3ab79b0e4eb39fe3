using DayReward = Platform.PeriodicRewards.RewardEntry;

namespace MORV.Client;

/// <summary>One day of the calendar, with its reward, and whether that has been claimed, is waiting or is still to come.</summary>
public sealed class DailyRewardEntry : Component
{
    private const string ANIMATE_BOOL_NAME = "bAnimate", SHOW_BOOL_NAME = "bShow", INV_ITEM_UI_MARKER = "DailyRewardEntry";

    [FromLayout] private readonly Label m_dayText = null!, m_amountText = null!;
    [FromLayout] private readonly SceneObject m_iconAnchor = null!, m_entryAnchor = null!;
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly SceneObject? m_claimedAnchor, m_canClaimAnchor;
    [FromLayout] private readonly SceneObject? m_vipRoot;
    [FromLayout] private readonly Label? m_vipLevelText, m_name, m_description;

    private DailyRewardsUI? m_parentUI;
    private DayReward? m_rewardEntry;
    private EntryVisual? m_entryVisual;
    private int m_index;
    private bool m_isClaimed, m_canBeClaimed;

    /// <param name="index">The number of the day, counted from 1.</param>
    public void Initialize(DailyRewardsUI? parentUI, DayReward rewardEntry, int index, bool claimed, bool canBeClaimed)
    {
        m_parentUI = parentUI;
        m_rewardEntry = rewardEntry;
        m_index = index;
        m_isClaimed = claimed;
        m_canBeClaimed = canBeClaimed;
        Owner.Get<Animator>()?.SetBool(ANIMATE_BOOL_NAME, false);
        Refresh();
    }

    /// <summary>Marks the day as claimed, with an animation.</summary>
    public void Claimed()
    {
        m_isClaimed = true;
        m_canBeClaimed = false;
        Owner.Get<Animator>()?.SetBool(ANIMATE_BOOL_NAME, true);
        Refresh();
    }

    public void Refresh()
    {
        m_dayText.SetMadlibArgs("NUMBER", m_index);
        m_claimedAnchor?.IsActive = m_isClaimed;
        m_canClaimAnchor?.IsActive = m_canBeClaimed;
        Owner.Get<Animator>()?.SetBool(SHOW_BOOL_NAME, m_isClaimed);
        m_vipRoot?.IsActive = !m_isClaimed && m_rewardEntry?.BonusSKUs.Count > 0;
        m_vipLevelText?.SetMadlibArgs("AMT", m_rewardEntry?.BonusThreshold ?? 0);
        RecreateEntry();
    }

    public void RecreateEntry()
    {
        DestroyEntry();
        CreateEntry();
    }

    public int GetAmount() => m_rewardEntry?.GetSKUAtIndex(0)?.Amount ?? 0;

    /// <returns>Null if the reward isn't a product.</returns>
    public MORVItemDefinitionTemplate? GetRewardObject() =>
        (m_rewardEntry?.GetSKUAtIndex(0)?.GetCreator(Session) as IHasMORVItemDefinition)?.GetItemDefinition(Session.Loader);

    /// <summary>
    /// What the reward looks like. A hero is still shown as a hero after the reward has been claimed, not as the shards that it would be
    /// worth then.
    /// </summary>
    public MORVDisplayInfo? GetDisplayInfo()
    {
        var promised = m_rewardEntry?.GetSKUAtIndex(0);
        return AccountingHelpers.GetDisplayInfos(Session, m_isClaimed ? [promised] : HeroCreator.Resolve(promised, Session))
            .OfType<MORVDisplayInfo>().FirstOrDefault();
    }

    public void CreateEntry()
    {
        var info = GetRewardObject()?.CreateDisplayInfo(GetAmount()) ?? GetDisplayInfo();
        m_name?.SetText(info?.Name);
        m_description?.SetText(info?.Description);
        if (info is null || m_rewardEntry?.OverrideImageTID is not (null or tid.NULL))
        {
            ShowOverrideImage();
            return;
        }

        info.BalanceDisplay = BalanceDisplayType.On;
        m_entryVisual = GameObjectPool.GetFromPool<EntryVisual>(info.GetScaledEntryTID(), m_entryAnchor);
        if (m_entryVisual is null)
        {
            // A reward without an entry of its own is shown as a picture with its amount.
            ShowPicture(info.SpriteTID, info.MinAmount);
            return;
        }
        m_iconAnchor.IsActive = false;
        m_entryVisual.Initialize(info, INV_ITEM_UI_MARKER);
        m_entryVisual.ObjectTransform.FullReset(resetAnchor: true);
        m_entryVisual.Owner.IsActive = true;
    }

    public void ShowOverrideImage() => ShowPicture(m_rewardEntry?.OverrideImageTID ?? tid.NULL, GetAmount());

    public void DestroyEntry()
    {
        GameObjectPool.ReleaseToPool(m_entryVisual);
        m_entryVisual = null;
    }

    [FromLayout]
    public void OnEntryClicked()
    {
        if (m_canBeClaimed)
            m_parentUI?.OnDailyRewardEntryClicked(this);
        else if (!m_isClaimed && OnScreen.Of<IInspectable>(GetRewardObject()) is { } inspected)
            inspected.ShowGenericInspector();
        else if (!m_isClaimed && GetDisplayInfo() is DescriptorDisplayInfo described)
            described.Descriptor.OpenInspector();
    }

    protected override void OnDeactivated() => DestroyEntry();

    private void ShowPicture(int spriteTID, int amount)
    {
        m_icon.ApplySprite(spriteTID);
        m_amountText.SetMadlibArgs("AMT", amount);

        // A single reward whose name is shown beside it doesn't need a number.
        m_amountText.Owner.IsActive = m_name is null || amount > 1;
        m_iconAnchor.IsActive = true;
    }
}
