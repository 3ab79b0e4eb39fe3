namespace MORV.Client;

/// <summary>One level of a tiered spender: the points it requires, and its rewards.</summary>
public sealed class TieredSpenderUIEntry : Component
{
    private const string INV_ITEM_UI_MARKER = "TieredSpenderUIEntry", ANIMATE_BOOL = "bAnimate", SHOW_BOOL = "bShow";

    [FromLayout] private readonly Animator? m_checkmarkAnimator;
    [FromLayout] private readonly SceneObject? m_claimedOverlay, m_featuredTypeAOverlay, m_featuredTypeBOverlay;

    /// <summary>Highlights the level that the player is working on.</summary>
    [FromLayout] private readonly SceneObject? m_nextAnchor;

    [FromLayout] private readonly List<SceneObject> m_rewardAnchors = [];
    [FromLayout] private readonly Label m_progressText = null!;
    [FromLayout] private readonly Image? m_spendPointIcon;
    [FromLayout] private readonly Label? m_descText;

    /// <summary>The layout for rewards that don't have one of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_plainEntryTID;

    private readonly List<EntryVisual> m_visuals = [];

    public ActivityTemplate.ActivityLevel? Level { get; private set; }

    /// <summary>The points that complete the level, counted from the start of the activity.</summary>
    public int EntryProgress { get; private set; }

    public void Initialize(ActivityTemplate.ActivityLevel? level, int entryProgress, bool complete, int spendPointIconTID)
    {
        if (level is null)
            return;
        Level = level;
        EntryProgress = entryProgress;
        m_progressText.SetMadlibArgs("AMT", entryProgress);
        SetComplete(complete, animate: false);
        m_featuredTypeAOverlay?.IsActive = level.FeatureType == ActivityTemplate.ActivityLevel.FeaturingType.TypeA;
        m_featuredTypeBOverlay?.IsActive = level.FeatureType == ActivityTemplate.ActivityLevel.FeaturingType.TypeB;
        m_spendPointIcon?.ApplySprite(spendPointIconTID);
        m_descText.SetText(level.DescText);
        ShowRewards(level);
    }

    public void SetNext(bool isNext) => m_nextAnchor?.IsActive = isNext;

    public void SetComplete(bool complete, bool animate)
    {
        if (m_checkmarkAnimator is null)
            return;
        UIUtils.SetBool(m_checkmarkAnimator, ANIMATE_BOOL, animate);
        UIUtils.SetBool(m_checkmarkAnimator, SHOW_BOOL, complete);
        m_claimedOverlay?.IsActive = complete;
    }

    protected override void OnDeactivated() => ClearRewards();

    /// <summary>Returns the rewards to show. Loot boxes with only one kind of content are shown as that, and come first.</summary>
    private static List<DisplayInfo> GetDisplayInfos(ActivityTemplate.ActivityLevel level)
    {
        List<DisplayInfo> shown = [];
        var rest = level.Rewards.ToList();
        for (var i = rest.Count - 1; i >= 0; i--)
        {
            if (GetBoxContents(rest[i]) is not { } contents)
                continue;
            shown.Add(contents);
            rest.RemoveAt(i);
        }
        return [.. shown, .. AccountingHelpers.GetDisplayInfos(Session, rest)];
    }

    private static MORVDisplayInfo? GetBoxContents(SKUAmount reward) =>
        Session.ItemFactory.GetCreator<LootBoxCreator>(reward.ID)?.GetTemplate(Session.Loader) is { } box && box.LootEntryCount() == 1
            ? DescriptorTemplate.GetDisplayInfoFromTemplate(Session.Loader, box.GetFirstLootBoxEntry()!.m_displayIconDescriptorTID)
            : null;

    private void ShowRewards(ActivityTemplate.ActivityLevel level)
    {
        ClearRewards();
        foreach (var (anchor, info) in m_rewardAnchors.Zip(GetDisplayInfos(level).OfType<MORVDisplayInfo>()))
        {
            info.BalanceDisplay = BalanceDisplayType.On;
            var own = info.GetScaledEntryTID();
            if (GameObjectPool.GetFromPool<EntryVisual>(own != tid.NULL ? own : m_plainEntryTID, anchor) is not { } visual)
                continue;
            visual.ObjectTransform.FullReset(resetAnchor: true);
            visual.Owner.IsActive = true;
            visual.Initialize(info, INV_ITEM_UI_MARKER);
            m_visuals.Add(visual);
        }
    }

    private void ClearRewards() => GameObjectPool.ReleaseAllToPool(m_visuals);
}
