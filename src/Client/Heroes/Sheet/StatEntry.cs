namespace MORV.Client;

/// <summary>One stat of a hero or an item, and its value after an upgrade.</summary>
public sealed partial class StatEntry : EntryVisual, IPointerClick
{
    /// <summary>The stat for data that doesn't name one.</summary>
    [FromLayout, TemplateIDField] private readonly int m_statTID;

    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label m_name = null!, m_statText = null!;
    [FromLayout] private readonly Label? m_upgradeText, m_description, m_unlockLevelText, m_unlockLevelText2, m_substatCountText;
    [FromLayout] private readonly SceneObject? m_lockedStatAnchor, m_unlockedStatAnchor, m_upgradeAnchor, m_upgradeArrow, m_substatCountAnchor;

    /// <summary>Marks a locked stat that opens at the previewed level.</summary>
    [FromLayout] private readonly SceneObject? m_willUpgradeAnchor;

    [FromLayout] private readonly SceneObject? m_compareAnchor;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    /// <summary>Counted from 0.</summary>
    private int m_previewLevel;

    /// <summary>The combat stats that lists show, in order.</summary>
    public static IEnumerable<StatTemplate> ListedStats =>
        Loader.Require<StatMappingTemplate>(GameManager.Session.GameSettings.CombatantStatMappingTID).StatList
            .Select(Loader.LoadAsset<StatTemplate>).OfType<StatTemplate>().Where(stat => !stat.m_hideInStatLists);

    public EntryInitData? InitData { get; private set; }

    public override Animator? Animator => Owner.Get<Animator>();

    private static AssetLoader Loader => GameManager.Session.Loader;

    /// <summary>Returns the value as the player sees it, in the format for this kind of stat.</summary>
    public static string Write(StatTemplate stat, float value) =>
        GameManager.Session.LocSettings.GetStatTypeText(stat.m_statType)?.Text
            .GetStringWithFormat(MadlibBlock.With("AMT", DisplayNumbers.OfStat(stat, value))) ?? "";

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    public void Initialize(EntryInitData? data)
    {
        InitData = data;
        data.FillIn(m_statTID);

        var stat = data?.Stat;
        m_previewLevel = 0;
        m_animatedUpgradeValue = data?.DisplayValue ?? 0;
        Owner.Name = stat?.name ?? nameof(StatEntry);
        m_icon.ApplySprite(stat?.UISpriteTID ?? tid.NULL);
        m_name.SetText(stat?.DisplayName);
        m_description.SetText(stat?.Description);
        if (stat is not null)
            m_tooltip?.Describe(stat.DisplayName, stat.Description);
        Refresh();
    }

    public void Refresh()
    {
        RefreshValues();
        var data = InitData;
        var isLocked = data is { IsLockedStat: true };
        m_lockedStatAnchor?.IsActive = isLocked;
        m_unlockedStatAnchor?.IsActive = !isLocked;
        var showsUpgrade = data is { ShowUpgradeText: true, UpgradeValue: not 0 }
            && (data.NextProgress is null || data.UpgradeValue != data.DisplayValue);
        m_upgradeAnchor?.IsActive = showsUpgrade;
        m_upgradeArrow?.IsActive = showsUpgrade;
        m_upgradeText?.Owner.IsActive = showsUpgrade;
        m_compareAnchor?.IsActive = data is { ShowCompareText: true };
        m_willUpgradeAnchor?.IsActive = m_previewLevel >= data?.UnlockLevel;
        m_substatCountAnchor?.IsActive = data is { IsLockedStat: false, UpgradeCount: > 1 };
        m_unlockLevelText.SetText("BAG_AT_LEVEL", MadlibBlock.With("AMT", data?.UnlockLevelDisplay ?? 0));
        m_unlockLevelText2.SetText("BAG_AT_LEVEL", MadlibBlock.With("AMT", data?.UnlockLevelDisplay ?? 0));
        m_substatCountText.SetText("BAG_TIMES", MadlibBlock.With("AMT", data?.UpgradeCount - 1 ?? 0));
    }

    public void OnPointerClick(PointerEvent e) => m_tooltip?.ShowTooltip();

    public override void DefaultClickAction() => throw NotFromDisplayInfo();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        InitData = null;
        m_animatedUpgradeValue = 0;
        m_previousUpgradeValue = NO_UPGRADE_VALUE;
    }

    private void RefreshValues()
    {
        if (InitData is not { } data)
        {
            m_statText.SetText(null);
            m_upgradeText.SetText(null);
            return;
        }

        m_statText.SetWords(() => data.Write(data.DisplayValue));
        if (data.AnimateUpgradeChanges)
            StartRoutine(CountUp(m_upgradeText, data, m_previousUpgradeValue, data.UpgradeValue));
        else
            m_upgradeText.SetWords(() => data.Write(data.UpgradeValue));
        m_previousUpgradeValue = data.UpgradeValue;
    }
}
