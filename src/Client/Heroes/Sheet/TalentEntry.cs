namespace MORV.Client;

/// <summary>A passive talent of a hero, with what it does, and what is still needed to unlock it.</summary>
public sealed class TalentEntry : EntryVisual, IForgetsData
{
    public const string UNLOCK_TRIGGER_NAME = "tUnlock";

    [FromLayout] private readonly AppearanceVisualPanel? m_appearanceVisualPanel;

    /// <summary>The description, with explanations of the effects that it mentions.</summary>
    [FromLayout] private readonly Label? m_explainedText;

    /// <summary>Shows the level that the talent needs, once the hero has enough stars.</summary>
    [FromLayout] private readonly Label? m_unlocksLevelText;

    /// <summary>Shows how many stars the talent needs.</summary>
    [FromLayout] private readonly Label? m_unlocksStarsText;

    [FromLayout] private readonly SceneObject? m_unlocksStarsAnchor, m_passiveLockedAnchor, m_passiveDecoAnchor;

    /// <summary>The costs of unlocking. All passives of a hero are unlocked together.</summary>
    [FromLayout] private readonly CurrencyBalanceVisual? m_passiveShardCost, m_passiveDiceCost, m_goldCost;

    [FromLayout] private readonly SceneObject? m_unlockButton;

    public EntryInitData? InitData { get; private set; }

    public override Animator? Animator => Owner.Get<Animator>();

    private bool IsLocked => InitData is { TalentInfo: { } info, Combatant: var hero } && info.IsLocked(hero);

    /// <summary>Whether the passives still have to be bought. If not, they may still need a level or stars.</summary>
    private bool IsForSale =>
        InitData?.Combatant is { Template: { } hero, ProgressState: var progress } && hero.GetPassiveUnlockCost(progress) is not null;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    /// <param name="unlockInProgress">Whether the talent keeps looking locked until its animation is played.</param>
    public void Initialize(EntryInitData initData, bool unlockInProgress)
    {
        InitData = initData;
        Refresh(unlockInProgress);
    }

    public void Refresh(bool unlockInProgress)
    {
        var talent = InitData?.Talent?.Template;
        var info = InitData?.TalentInfo;
        var isLocked = IsLocked;
        m_appearanceVisualPanel?.Initialize(talent?.Appearance);
        m_explainedText.SetWords(() => EffectGlossary.WithExplanations(talent?.Appearance?.Desc.Text));

        var progress = InitData?.Combatant?.ProgressState;
        var needsStars = isLocked && progress?.HeroRank < info!.m_unlockRank;
        m_unlocksStarsAnchor?.IsActive = needsStars;
        m_unlocksLevelText?.Owner.IsActive = isLocked && !needsStars && progress?.m_level < info!.m_unlockLevel;
        if (info is not null)
        {
            m_unlocksLevelText.SetMadlibArgs("AMT", info.m_unlockLevel + 1);
            m_unlocksStarsText.SetMadlibArgs("AMT", info.m_unlockRank + 1);
        }

        if (isLocked)
            ShowCosts();
        m_passiveLockedAnchor?.IsActive = unlockInProgress || isLocked;
        m_unlockButton?.IsActive = InitData is { CanBeUnlocked: true } && (unlockInProgress || IsForSale);
        m_passiveDecoAnchor?.IsActive = !unlockInProgress && !isLocked;
    }

    /// <summary>Plays the animation from the locked to the unlocked look.</summary>
    public void TriggerUnlockAnimation()
    {
        Refresh(unlockInProgress: false);
        UIUtils.SetTrigger(Animator, UNLOCK_TRIGGER_NAME);
    }

    public void ClearInitData() => InitData = null;

    public override void DefaultClickAction() => throw NotFromDisplayInfo();

    [FromLayout]
    public void OnInfoButton() => PassiveTalentInspectorUI.OpenUI(InitData);

    [FromLayout]
    public void OnUnlockClicked()
    {
        if (IsLocked)
            InitData!.ItemClicked();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearInitData();
    }

    private void ShowCosts()
    {
        if (InitData?.Combatant is not { Template: { } hero } combatant)
            return;

        var costs = hero.CostsOf(hero.GetPassiveUnlockCost(combatant.ProgressState));
        Show(m_passiveShardCost, costs.ElementAtOrDefault(0), showAmtOnly: false);
        Show(m_passiveDiceCost, costs.ElementAtOrDefault(1), showAmtOnly: false);
        Show(m_goldCost, costs.ElementAtOrDefault(2), showAmtOnly: true);

        static void Show(CurrencyBalanceVisual? visual, CurrencyAmount? cost, bool showAmtOnly)
        {
            visual?.Owner.IsActive = cost is not null;
            visual?.Initialize(cost, showAmtOnly);
        }
    }

    /// <summary>The data of a hero's talent.</summary>
    /// <param name="onClicked">Called when the player wants to unlock the talent.</param>
    public sealed class EntryInitData(CombatantInstance? combatant, TalentReqInfo? talentInfo, TalentInstance? talent, Action<EntryInitData>? onClicked)
    {
        private Action<EntryInitData>? m_onClicked = onClicked;

        public CombatantInstance? Combatant { get; private set; } = combatant;
        public TalentInstance? Talent { get; private set; } = talent;
        public TalentReqInfo? TalentInfo { get; } = talentInfo;

        /// <summary>Whether the talent can be unlocked here. If not, it is only shown.</summary>
        public bool CanBeUnlocked => m_onClicked is not null;

        [PublicAPI]
        public void Clear()
        {
            Combatant = null;
            Talent = null;
            m_onClicked = null;
        }

        public void ItemClicked() => m_onClicked?.Invoke(this);
    }
}
