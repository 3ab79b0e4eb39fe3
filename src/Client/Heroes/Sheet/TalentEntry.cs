namespace MORV.Client;

/// <summary>A passive of a hero: what it does, and what keeps it locked.</summary>
public sealed class TalentEntry : EntryVisual
{
    private const string UNLOCK_TRIGGER_NAME = "tCollect";

    private readonly Image m_icon = null!;
    private readonly Label m_name = null!, m_description = null!, m_state = null!;

    /// <summary>The price and the button; in an inspector there is neither.</summary>
    private readonly SceneObject? m_passiveLockedAnchor, m_notifAnchor;

    private readonly EntryListElement? m_costs;
    [TemplateIDField] private readonly int m_costTID;

    /// <param name="onClicked">Asked to unlock it.</param>
    public sealed class EntryInitData(
        CombatantInstance? combatant, TalentReqInfo? talentInfo, TalentInstance? talent, Action<EntryInitData>? onClicked)
    {
        private Action<EntryInitData>? m_onClicked = onClicked;

        public CombatantInstance? Combatant { get; private set; } = combatant;
        public TalentInstance? Talent { get; private set; } = talent;
        public TalentReqInfo? TalentInfo { get; } = talentInfo;

        public void Clear() => (Combatant, Talent, m_onClicked) = (null, null, null);

        public void ItemClicked() => m_onClicked?.Invoke(this);
    }

    public EntryInitData? InitData { get; private set; }

    public override Animator? Animator => m_icon.Owner.Get<Animator>();

    private bool IsLocked => InitData?.TalentInfo?.IsLocked(InitData.Combatant) == true;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    /// <param name="unlockInProgress">It keeps its locked look until <see cref="TriggerUnlockAnimation"/>.</param>
    public void Initialize(EntryInitData data, bool unlockInProgress)
    {
        InitData = data;
        Refresh(unlockInProgress);
    }

    public void Refresh(bool unlockInProgress)
    {
        var (hero, info, look) = (InitData?.Combatant, InitData?.TalentInfo, InitData?.Talent?.Template.Appearance);
        var progress = hero?.ProgressState;
        m_icon.ApplySprite(look?.SpriteTID ?? tid.NULL);
        m_name.SetText(look?.Name);
        m_description.SetWords(() => EffectWords.Explained(look?.Desc.Text));
        m_state.SetText(
            !IsLocked && !unlockInProgress ? "SHEET_PASSIVE"
            : progress?.m_stars < info?.m_unlockRank ? "SHEET_PASSIVE_FROM_STARS"
            : progress?.m_level < info?.m_unlockLevel ? "SHEET_PASSIVE_FROM_LEVEL"
            : "SHEET_PASSIVE_LOCKED",
            MadlibBlock.With("STARS", info?.m_unlockRank + 1 ?? 0).AddArg("LEVEL", info?.m_unlockLevel + 1 ?? 0));

        List<CurrencyAmount> costs = hero is { SaveData.m_unlocked: true } ? hero.Template!.CostsOf(hero.Template!.GetPassiveUnlockCost(progress)) : [];
        m_costs?.ClearEntries();
        costs.ForEach(cost => m_costs?.AddEntry<CurrencyBalanceVisual>(m_costTID)?.Initialize(cost));
        m_passiveLockedAnchor?.IsActive = IsLocked && costs.Count > 0;
        m_notifAnchor?.IsActive =
            ProgressionHelpers.CanPurchasePassiveUnlock(hero?.Template, progress, Session) == PlayerDataResponseStatus.None;
    }

    public void TriggerUnlockAnimation()
    {
        Refresh(unlockInProgress: false);
        UIUtils.SetTrigger(Animator, UNLOCK_TRIGGER_NAME);
    }

    protected override void DefaultClickAction() => throw NotFromDisplayInfo();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        InitData = null;
    }

    private void OnInfoButton() => PassiveTalentInspectorUI.OpenUI(InitData);

    private void OnUnlockClicked()
    {
        if (IsLocked)
            InitData?.ItemClicked();
    }
}
