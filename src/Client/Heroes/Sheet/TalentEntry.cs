namespace MORV.Client;

/// <summary>A passive talent of a hero: what it does, and what still keeps it locked.</summary>
public sealed class TalentEntry : EntryVisual, IForgetsData
{
    private const string UNLOCK_TRIGGER_NAME = "tUnlock";

    private readonly AppearanceVisualPanel? m_appearanceVisualPanel;

    /// <summary>Its description, with what the effects do that it names.</summary>
    private readonly Label? m_explainedText;

    /// <summary>Of these only what is still missing is shown.</summary>
    private readonly Label? m_unlocksLevelText, m_unlocksStarsText;

    private readonly SceneObject? m_unlocksStarsAnchor, m_passiveLockedAnchor, m_passiveDecoAnchor;

    /// <summary>What unlocking costs. All passives of a hero are unlocked together.</summary>
    private readonly CurrencyBalanceVisual? m_passiveShardCost, m_passiveDiceCost, m_goldCost;

    private readonly SceneObject? m_unlockButton;

    /// <summary>The player has what that costs.</summary>
    private readonly SceneObject? m_notifAnchor;

    public EntryInitData? InitData { get; private set; }

    public override Animator? Animator => Owner.Get<Animator>();

    private bool IsLocked => InitData is { TalentInfo: { } info, Combatant: var hero } && info.IsLocked(hero);

    /// <summary>What is bought, or free, may still wait for a level or for stars.</summary>
    private bool IsForSale =>
        InitData?.Combatant is { Template: { } hero, ProgressState: var progress } && hero.GetPassiveUnlockCost(progress) is not null;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    /// <param name="unlockInProgress">It keeps looking locked until its animation is played.</param>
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

    /// <summary>From the locked look that it kept to the open one.</summary>
    public void TriggerUnlockAnimation()
    {
        Refresh(unlockInProgress: false);
        UIUtils.SetTrigger(Animator, UNLOCK_TRIGGER_NAME);
    }

    public void ClearInitData() => InitData = null;

    protected override void DefaultClickAction() => throw NotFromDisplayInfo();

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
        var gold = costs.Find(cost => cost.ID == AccountingHelpers.GOLD_CURRENCY);
        var others = costs.FindAll(cost => cost != gold);
        Show(m_passiveShardCost, others.ElementAtOrDefault(0), showAmtOnly: false);
        Show(m_passiveDiceCost, others.ElementAtOrDefault(1), showAmtOnly: false);
        Show(m_goldCost, gold, showAmtOnly: true);
        m_notifAnchor?.IsActive = ProgressionHelpers.CanPurchasePassiveUnlock(hero, combatant.ProgressState, Session)
            == PlayerDataResponseStatus.None;

        static void Show(CurrencyBalanceVisual? visual, CurrencyAmount? cost, bool showAmtOnly)
        {
            visual?.Owner.IsActive = cost is not null;
            visual?.Initialize(cost, showAmtOnly);
        }
    }

    private void OnInfoButton() => PassiveTalentInspectorUI.OpenUI(InitData);

    private void OnUnlockClicked()
    {
        if (IsLocked)
            InitData!.ItemClicked();
    }

    /// <summary>A hero's talent, as screens pass it on.</summary>
    /// <param name="onClicked">Told when the player wants to unlock it.</param>
    public sealed class EntryInitData(CombatantInstance? combatant, TalentReqInfo? talentInfo, TalentInstance? talent, Action<EntryInitData>? onClicked)
    {
        private Action<EntryInitData>? m_onClicked = onClicked;

        public CombatantInstance? Combatant { get; private set; } = combatant;
        public TalentInstance? Talent { get; private set; } = talent;
        public TalentReqInfo? TalentInfo { get; } = talentInfo;

        /// <summary>False: it is only looked at.</summary>
        public bool CanBeUnlocked => m_onClicked is not null;

        public void Clear()
        {
            Combatant = null;
            Talent = null;
            m_onClicked = null;
        }

        public void ItemClicked() => m_onClicked?.Invoke(this);
    }
}
