namespace MORV.Client;

/// <summary>A passive of a hero: what it does, and what keeps it locked.</summary>
public sealed class TalentEntry : EntryVisual
{
    private readonly Image m_icon = null!;
    private readonly Label m_name = null!, m_description = null!, m_state = null!;
    private readonly Button m_unlockButton = null!;
    private readonly SceneObject m_notifAnchor = null!;
    private readonly EntryListElement m_costs = null!;
    [TemplateIDField] private readonly int m_costTID;

    private Action? m_onUnlockClicked;

    public override Animator? Animator => m_icon.Owner.Get<Animator>();

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    public void Initialize(CombatantInstance hero, TalentReqInfo info, Action<TalentTemplate> onUnlockClicked)
    {
        var (session, progress) = (hero.GameSession, hero.ProgressState!);
        var talent = session.Loader.Require<TalentTemplate>(info.m_talentTID);
        m_onUnlockClicked = () => onUnlockClicked(talent);
        m_icon.ApplySprite(talent.Appearance?.SpriteTID ?? 0);
        m_name.SetText(talent.Appearance?.Name);
        m_description.SetWords(() => EffectWords.Explained(talent.Appearance?.Desc.Text));
        m_state.SetText(
            !info.IsLocked(hero) ? "SHEET_PASSIVE"
            : progress.m_stars < info.m_unlockRank ? "SHEET_PASSIVE_FROM_STARS"
            : progress.m_level < info.m_unlockLevel ? "SHEET_PASSIVE_FROM_LEVEL"
            : "SHEET_PASSIVE_LOCKED",
            MadlibBlock.With("STARS", info.m_unlockRank + 1).AddArg("LEVEL", info.m_unlockLevel + 1));

        var costs = hero.SaveData!.m_unlocked ? hero.Template!.CostsOf(hero.Template!.GetPassiveUnlockCost(progress)) : [];
        m_costs.ClearEntries();
        costs.ForEach(cost => m_costs.AddEntry<CurrencyBalanceVisual>(m_costTID)?.Initialize(cost));
        m_unlockButton.Owner.IsActive = costs.Count > 0;
        m_notifAnchor.IsActive =
            ProgressionHelpers.CanPurchasePassiveUnlock(hero.Template, progress, session) == PlayerDataResponseStatus.None;
    }

    public void TriggerUnlockAnimation() => UIUtils.SetTrigger(Animator, "tCollect");

    // Only its button answers.
    protected override void DefaultClickAction()
    {
    }

    private void OnUnlockClicked() => m_onUnlockClicked?.Invoke();
}
