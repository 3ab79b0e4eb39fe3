namespace MORV.Client;

// Buying levels and heroes, and revealing the new stats one after another.
public sealed partial class CharacterSheetStatsTab
{
    private const string ENDPOINT = nameof(PlayerDataManager.BulkProgressCombatantLevel);

    [FromLayout, TemplateIDField] private readonly int m_upgradeFloatTextTID;

    /// <summary>Seconds between the animations of two stats.</summary>
    [FromLayout] private readonly float m_staggerStatUpgradeTime = 0.1f;

    private Routine? m_staggerRoutine;

    /// <summary>Whether the rows keep their old values, from the click until the new ones have been revealed.</summary>
    private bool m_skipRecreatingStatEntries;

    /// <summary>Whether the next preview counts up to its values.</summary>
    private bool m_animateUpgradeChanges;

    /// <summary>How many levels are being bought.</summary>
    private int m_queuedLevelDelta;

    /// <summary>The hero's progress before the purchase.</summary>
    private ProgressionSaveData? m_previousProgression;

    /// <summary>Whether the new stats are being revealed.</summary>
    public bool IsRunningAnimation => m_staggerRoutine is { IsDone: false };

    /// <summary>Shows the next step of a hero's progress in the given widgets. Missing gold is ignored.</summary>
    /// <returns>Whether the player can pay for the step, and it is allowed.</returns>
    public static bool RefreshProgressionComponent(
        CombatantSaveData hero, ProgressionType type, CurrencyBalanceVisual? xpBalance = null, CurrencyBalanceVisual? firstCost = null,
        CurrencyBalanceVisual? secondCost = null, SceneObject? canProgressButton = null, SceneObject? cantProgressButton = null,
        SceneObject? alert = null, SceneObject? playerLevelCapped = null, SceneObject? maxReached = null)
    {
        if (hero.GetTemplate(Session.Loader) is not { } template)
            return false;

        var table = ProgressionMappingTemplate.GetCostTable(template.m_progressionMappingTID, type, Session.Loader);
        var index = hero.Progress.GetProgress(type);
        var owned = table?.GetCostByIndex(index);
        var next = table?.GetCostByIndex(index + 1);
        var costs = template.CostsOf(next ?? owned);
        var xp = Math.Max(0, ((next ?? owned)?.m_xpRequired ?? 0) - (owned?.m_xpRequired ?? 0));
        xpBalance?.Initialize(new(Session.GameSettings.CombatantXPCurrencyID, xp), showAmtOnly: false);
        firstCost?.Initialize(costs.FirstOrDefault());
        secondCost?.Initialize(costs.ElementAtOrDefault(1));

        var status = ProgressionHelpers.CanPurchaseLevelIncreaseCombatant(
            hero.Progress, template.m_progressionMappingTID, HeroPurchases.XPCurrency, Session, Session.UserSaveData.PlayerProgression,
            template.m_associatedCurrency, template.GetGenericCurrencyID(Session), ignoreCurrency: AccountingHelpers.GOLD_CURRENCY);
        var canProgress = status == PlayerDataResponseStatus.None && next is not null && !hero.IsMercenary;
        playerLevelCapped?.IsActive = status == PlayerDataResponseStatus.PlayerLevelCapped;
        maxReached?.IsActive = next is null;
        canProgressButton?.IsActive = canProgress;
        cantProgressButton?.IsActive = !canProgress;
        alert?.IsActive = canProgress;
        return canProgress;
    }

    public void StartStaggerCR()
    {
        StopStaggerCR();
        m_staggerRoutine = StartRoutine(StaggerStatUpgradeAnimations());
    }

    public void StopStaggerCR()
    {
        m_staggerRoutine?.Cancel();
        m_staggerRoutine = null;
    }

    public void OnLevelUpButtonClicked()
    {
        // An animation that is still running doesn't hold up the next level.
        if (IsRunningAnimation)
        {
            StopStaggerCR();
            EndRaising();
        }

        if (m_skipRecreatingStatEntries || LevelDelta < 1 || !HeroPurchases.Passes(CheckBulkLevelIncrease(null), ChosenCosts(), ENDPOINT))
            return;
        m_queuedLevelDelta = LevelDelta;
        m_skipRecreatingStatEntries = true;
        m_previousProgression = new(Hero.ProgressState);
        m_levelUpButtonGroup.SetInteractable(false);
        Library.DetailsPanel?.BlockRefresh(true);
        TieredSpenderVFXNotifier.InitializeForPurchase(Notifier);
        DoBulkLevelIncrease(Hero.InventoryID!, m_queuedLevelDelta);
    }

    public void OnUnlockButtonClicked() => HeroPurchases.TryUnlock(Hero, Notifier);

    /// <summary>The costs of the selected levels, with the XP first. Empty if no level is selected.</summary>
    private List<CurrencyAmount> ChosenCosts() =>
        ProgressionHelpers.AccumulateProgressionCosts(Levels, Hero.ProgressState!.m_level, LevelDelta) is { } total
            ? [new(Session.GameSettings.CombatantXPCurrencyID, total.m_xpRequired), .. Hero.Template!.CostsOf(total)]
            : [];

    private PlayerDataResponseStatus CheckBulkLevelIncrease(string? ignoreCurrency) => Hero.SaveData!.IsMercenary
        ? PlayerDataResponseStatus.MercenaryNotAllowed
        : ProgressionHelpers.CanPurchaseBulkLevelIncreaseCombatant(
            Hero.ProgressState, Hero.Template!.m_progressionMappingTID, HeroPurchases.XPCurrency, Session,
            Session.UserSaveData.PlayerProgression, Hero.Template.m_associatedCurrency, Hero.Template.GetGenericCurrencyID(Session),
            ignoreXPCheck: false, LevelDelta, ignoreCurrency: ignoreCurrency);

    private void DoBulkLevelIncrease(string inventoryID, int levels) => PlayerDataManager.Instance.BulkProgressCombatantLevel(
        inventoryID, levels, _ => LevelUpCombatantResponseHandler(),
        new CancelCallbackNetworkErrorHandler(() => DoBulkLevelIncrease(inventoryID, levels), LevelUpCombatantCancelAction));

    private void LevelUpCombatantCancelAction()
    {
        m_queuedLevelDelta = 0;
        EndRaising();
    }

    private void LevelUpCombatantResponseHandler()
    {
        if (!IsLive)
            return;
        AudioManager.PlaySound("level-up");
        Library.CharacterRender.OrNone()?.PlayRankUpAnimation();
        Library.DetailsPanel?.PlayLevelUpAnimation();
        if (m_queuedLevelDelta > 0)
        {
            FloatTextUI.OpenUI(
                m_upgradeFloatTextTID, Library.DetailsPanel?.LevelTextAnchor ?? m_levelGain, MadlibBlock.With("AMT", m_queuedLevelDelta));
        }
        m_queuedLevelDelta = 0;
        AnimateStatUpgrades();
    }

    private void AnimateStatUpgrades()
    {
        foreach (var row in m_statAnchor.GetEntryList<StatEntry>())
            row.SetAnimatedUpgradeValue(new(row.InitData!.StatTID, Hero.StatsContainer));
        m_unlockEntry.SetLockState(Hero.SaveData, m_previousProgression, locked: false);
        StartStaggerCR();
    }

    private IEnumerator StaggerStatUpgradeAnimations()
    {
        yield return StatEntry.RevealGains(m_statAnchor.GetEntryList<StatEntry>(), m_staggerStatUpgradeTime);
        yield return Wait.Seconds(m_staggerStatUpgradeTime);
        m_animateUpgradeChanges = true;
        EndRaising();
    }

    /// <summary>Shows the new values in the same rows, because the last of them may still be moving.</summary>
    private void EndRaising()
    {
        if (IsLive)
        {
            Library.DetailsPanel?.BlockRefresh(false);
            Library.DetailsPanel?.Refresh();
            Refresh();
            ShowUnlock();
            RefreshStatEntries();
        }
        m_skipRecreatingStatEntries = false;
    }
}
