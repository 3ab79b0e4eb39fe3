using System.Globalization;

namespace MORV.Client;

/// <summary>A hero or an enemy on a screen. The layout decides whether it is shown as a card or as a figure.</summary>
public partial class CharacterEntry : EntryVisual, IForgetsData
{
    [FromLayout] private readonly List<Image> m_rarityMarks = [];
    [FromLayout] private readonly List<SceneObject> m_highlightAnchors = [];

    /// <summary>Switched together with <see cref="m_highlightAnchors"/>, but only visible if their parent is.</summary>
    [FromLayout] private readonly SceneObject? m_grayedOutHightlightedAnchor, m_unlockableHighlightedAnchor;

    [FromLayout] private readonly AlertItem? m_alertItem;
    [FromLayout] private readonly List<ShardBalanceVisual> m_shardProgress = [];
    [FromLayout] private readonly List<SceneObject> m_shardsAnchors = [], m_starRankVisuals = [];
    [FromLayout] private readonly List<DescriptorVisual> m_elementDescriptors = [], m_classDescriptors = [];
    [FromLayout] private readonly List<AppearanceVisualPanel> m_appearancePanels = [];
    [FromLayout] private readonly List<ProgressionVisual> m_progressionVisuals = [];

    /// <summary>One for each skill, in order. Shows whether the skill has reached its highest level.</summary>
    [FromLayout] private readonly List<ProgressionVisual> m_skillMaxVisuals = [];

    /// <summary>Parts that tutorials point at. Tutorials find them by the hero's id.</summary>
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    [FromLayout] private readonly SceneObject? m_lockedRoot, m_unlockedRoot, m_unlockableRoot;
    [FromLayout] private readonly SceneObject? m_deadAnchor, m_levelAnchor, m_healthAnchor, m_debugAnchor, m_recommendedIconAnchor;
    [FromLayout] private readonly Label? m_healthPercentText, m_dbgText;
    [FromLayout] private readonly Image? m_healthFill;
    [FromLayout] private readonly TooltipArea? m_healthTooltip, m_refusalTooltip;

    private Action<CharacterEntry>? m_onEntryClickedEvent;

    /// <summary>An enemy's remaining health, from 0 to 1; null for a hero, whose health is in the save data.</summary>
    private float? m_enemyHealth;

    /// <summary>Handles clicks in place of the plain button if the entry can also be held. It is on the same object.</summary>
    private PressAndHoldEntry? m_pressAndHoldEntry;

    private DescriptorEntryVisual? m_talentMaxedObject;

    /// <summary>The groups of the entry's alert badge.</summary>
    public enum AlertGroupID { Unlocked, Locked }

    public EntryInitData? InitData { get; private set; }

    public bool IsShowingRank => InitData is not null && Shows(CharacterEntryUIElementsFlags.HideShard);

    /// <inheritdoc cref="FighterPicture.Reach"/>
    public (float Left, float Right) Reach => m_appearancePanels.OfType<FighterPicture>().FirstOrDefault()?.Reach ?? default;

    private static bool IsTutorialActive => ITutorialService.IsTeaching;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    /// <param name="holdAction">Called when the entry is held, if that is possible.</param>
    public virtual void Initialize(EntryInitData initData, Action<CharacterEntry>? clickedEvent, Action? holdAction = null)
    {
        InitData = initData;
        m_onEntryClickedEvent = clickedEvent;

        // Looked up here, because many entries are initialized before they are first activated.
        m_pressAndHoldEntry ??= Owner.Get<PressAndHoldEntry>();
        Owner.Name = initData.Template?.name ?? "nobody";
        var hero = (initData.Combatant?.CombatantTID ?? 0).ToString(CultureInfo.InvariantCulture);
        m_tutorialObjects.ForEach(it => it.NamePostfix = hero);
        m_recommendedIconAnchor?.IsActive = initData.IsRecommended;
        m_pressAndHoldEntry?.Enabled = !IsTutorialActive;
        m_pressAndHoldEntry?.Initialize(OnEntryClicked, holdAction);
        SetHighlighted(false);
        Refresh();
    }

    public void SetFigureScale(float scale)
    {
        foreach (var picture in m_appearancePanels.OfType<FighterPicture>())
            picture.Scale = scale;
    }

    /// <param name="size">The size for short names. Long names are made smaller so that they fit.</param>
    public void SetNameSize(float size)
    {
        foreach (var picture in m_appearancePanels.OfType<FighterPicture>())
            picture.NameSize = size;
    }

    public override void SetHighlighted(bool value)
    {
        base.SetHighlighted(value);
        m_highlightAnchors.ForEach(anchor => anchor.IsActive = value);
        m_grayedOutHightlightedAnchor?.IsActive = value;
        m_unlockableHighlightedAnchor?.IsActive = value;
    }

    public void Refresh()
    {
        if (InitData is not { } data || (data.Combatant is null && data.Record is null))
            return;

        RefreshAlert(data);
        RefreshLooks(data.Template);
        RefreshLocked(data);
        m_levelAnchor?.IsActive = Shows(CharacterEntryUIElementsFlags.HideLevel);
        RefreshShards(data);
        RefreshHealth(data);
        RefreshDebugText(data);
        ShowMaxTalentDisplay(data.AdditionalDescriptorInfo);
        RefreshProgress(data);
    }

    /// <summary>Called before the entry returns to its pool.</summary>
    public void ClearInitData()
    {
        InitData = null;
        m_onEntryClickedEvent = null;
        m_enemyHealth = null;
    }

    /// <summary>Updates the health bar, in the same colour as in combat, and the numbers that belong to it.</summary>
    public void RefreshHealthBar(float fraction)
    {
        m_healthFill?.Fill = DisplayNumbers.HealthBar(fraction);
        m_healthFill?.Color = m_enemyHealth is null ? HealthBarUI.ColorOfHealth(fraction) : Theme.Color("health");
        m_healthPercentText.SetMadlibArgs("AMT", DisplayNumbers.HealthPercent(fraction));
        if (InitData?.Combatant?.MaxHealth is { } max)
        {
            m_healthTooltip?.Madlibs
                .AddWords("CUR", () => Session.LocSettings.GetTextForNumber(DisplayNumbers.Health(fraction, max)))
                .AddWords("MAX", () => Session.LocSettings.GetTextForNumber(max));
        }
    }

    /// <summary>Sets the health of an enemy, which isn't stored in any save data.</summary>
    public void RefreshEnemyDeathAndHealth(float fraction)
    {
        m_enemyHealth = fraction;
        if (InitData is not { IsDead: false } || !Shows(CharacterEntryUIElementsFlags.HideHealth))
            return;
        m_deadAnchor?.IsActive = fraction == 0;
        m_healthAnchor?.IsActive = fraction > 0;
        RefreshHealthBar(fraction);
    }

    /// <summary>Shows what the hero's shards are, and where to find them.</summary>
    public void OpenCurrencyInspector() => InitData?.Template.OpenShardInspector();

    /// <summary>Called when a hero who can't be chosen is clicked. A tooltip gives the reason, and says what would help.</summary>
    public void SayWhyNot()
    {
        if (m_refusalTooltip is null || InitData is not { } data)
            return;
        m_refusalTooltip.Text = !data.Locked ? "TEAM_REFUSED_FALLEN" : data.CanUnlock() ? "TEAM_REFUSED_FLAT" : "SUMMON_TO_STAND_UP";
        var price = ShardBalanceVisual.GetValues(data.SaveData).Amount;
        m_refusalTooltip.Madlibs.AddArg("NAME", data.Template?.GetAvatarDisplayName())
            .AddArg("CUR", Session.GetBalance(price?.ID)).AddArg("MAX", price?.Amount ?? 0);
        m_refusalTooltip.ShowTooltip();
    }

    /// <summary>Shows the badge for heroes who have all talent points of a tier. 0 removes it.</summary>
    public void ShowMaxTalentDisplay(int descriptorTID)
    {
        DestroyMaxTalentDisplay();
        if (InitData?.Combatant?.InventoryID is not { } hero
            || Session.Loader.LoadAsset<TalentPointTierDescriptor>(descriptorTID) is not { } tier
            || !TalentPointTierDescriptor.IsCombatantTalentPointsMaxed(Session, hero, tier))
            return;

        m_talentMaxedObject = AssetFactory.Instance
            .InstantiateAsset(MORVUISettings.Instance.MaxItemDisplayObjectTID, Owner)?.Get<DescriptorEntryVisual>();
        m_talentMaxedObject?.Initialize(tier);
    }

    public void DestroyMaxTalentDisplay()
    {
        m_talentMaxedObject.OrNone()?.Owner.Destroy();
        m_talentMaxedObject = null;
    }

    public override void DefaultClickAction()
    {
        if (m_onEntryClickedEvent is null)
            OpenCurrencyInspector();
        else
            m_onEntryClickedEvent(this);
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        DestroyMaxTalentDisplay();
        ClearInitData();
    }

    /// <summary>Called by the plain button. It always reacts visibly, but an entry that can be held handles its clicks itself.</summary>
    [FromLayout]
    private void OnEntryButtonClicked()
    {
        if (m_pressAndHoldEntry is not { IsLive: true })
            OnEntryClicked();
    }

    private bool Shows(CharacterEntryUIElementsFlags part) => !InitData!.ElementHideFlags.HasFlag(part);

    private void RefreshAlert(EntryInitData data)
    {
        m_alertItem?.Enabled = Shows(CharacterEntryUIElementsFlags.HideAlerts);
        if (m_alertItem is not { Enabled: true })
            return;
        m_alertItem.SetGroupActive((int)AlertGroupID.Unlocked, !data.Locked);
        m_alertItem.SetGroupActive((int)AlertGroupID.Locked, data.Locked);
        if (data.SaveData is not null)
            m_alertItem.SetOptionalData(data.SaveData.InventoryID);
    }

    private void RefreshLooks(CombatantTemplate? template)
    {
        var settings = Session.GameSettings;
        var descriptors = template?.DescriptorTIDs ?? [];
        m_appearancePanels.ForEach(panel => panel.Initialize(template?.Appearance));
        m_classDescriptors.ForEach(visual => visual.Initialize(settings.GetCombatClassDescriptor(descriptors)));
        foreach (var visual in m_elementDescriptors)
        {
            visual.Initialize(settings.GetElementDescriptor(descriptors));
            visual.Owner.IsActive = Shows(CharacterEntryUIElementsFlags.HideElement);
        }

        var rarity = Session.Loader.LoadAsset<DescriptorTemplate>(settings.GetRarityDescriptor(descriptors)).RarityColor();
        m_rarityMarks.ForEach(mark => mark.Color = rarity ?? Theme.Color("rarity.common"));
    }

    private void RefreshLocked(EntryInitData data)
    {
        var closed = data is { ShowLockedState: true, SaveData: not { m_unlocked: true } };
        var canUnlock = closed && data.CanUnlock();
        m_unlockedRoot?.IsActive = !closed;
        m_unlockableRoot?.IsActive = canUnlock;
        m_lockedRoot?.IsActive = closed && !canUnlock;
    }

    private void RefreshShards(EntryInitData data)
    {
        var shown = Shows(CharacterEntryUIElementsFlags.HideShard);
        m_shardsAnchors.ForEach(anchor => anchor.IsActive = shown);
        m_starRankVisuals.ForEach(anchor => anchor.IsActive = shown);
        if (!shown)
            return;

        // PERF: only the visible ones, because each loads a picture, and a card has one for each of its states.
        foreach (var visual in m_shardProgress.Where(visual => visual.Owner.Parent is { IsActiveInScene: true } || !IsLive))
            visual.Initialize(data.SaveData, showAmtOnly: false, colorize: true, BalanceDisplayType.On);
    }

    /// <summary>Without save data, the health counts as full.</summary>
    private void RefreshHealth(EntryInitData data)
    {
        var health = data.SaveData?.HealthLeft ?? 1;
        m_deadAnchor?.IsActive = data.IsDead || (Session.IsTowerMode && data.Combatant is not null && health == 0);

        var shown = Shows(CharacterEntryUIElementsFlags.HideHealth) && data is { IsDead: false, Combatant: not null };
        m_healthAnchor?.IsActive = shown;
        if (shown)
            RefreshHealthBar(health);
        if (m_enemyHealth is { } left)
            RefreshEnemyDeathAndHealth(left);
    }

    /// <summary>For developers: shows the name of the hero's file.</summary>
    private void RefreshDebugText(EntryInitData data)
    {
        m_debugAnchor?.IsActive = data.Combatant?.Template is not null && PlayerDataManager.Instance.CSRCombatantDebug;
        m_dbgText.SetVerbatim(data.Combatant?.Template?.name);
    }

    private void RefreshProgress(EntryInitData data)
    {
        if (data.Combatant is not { Template: { } template } hero)
        {
            var recorded = data.Record is null
                ? null
                : new ProgressionSaveData(0, data.Record.Level, 0, 0) { m_heroRankFlags = data.Record.RankFlags };
            m_progressionVisuals.ForEach(visual => visual.Initialize(recorded, tid.NULL));
            return;
        }

        m_progressionVisuals.ForEach(visual => visual.Initialize(hero.ProgressState, template.m_progressionMappingTID));
        m_skillMaxVisuals.ShowSkillProgress(data.SaveData);
    }
}
