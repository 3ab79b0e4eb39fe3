namespace MORV.Client;

/// <summary>One encounter of the ziggurat, with its main enemy, the member who is fighting it, and a button to fight.</summary>
public sealed class ZigguratEnemyEntry : Component
{
    [FromLayout] private readonly CharacterEntry? m_enemyCharacterEntry;
    [FromLayout] private readonly SceneObject? m_guildMateAttackingAnchor;
    [FromLayout] private readonly DescriptorVisual? m_powerIconVisual;
    [FromLayout] private readonly Label? m_encounterNameText, m_teamPowerText;

    /// <summary>Counts down until a beaten enemy is resurrected.</summary>
    [FromLayout] private readonly CountdownTimer? m_resurrectTimerText;

    /// <summary>Shown when only two enemies are left, which makes each of them stronger.</summary>
    [FromLayout] private readonly SceneObject? m_statBoostText_2Remaining;

    /// <summary>Shown when only one enemy is left, which makes it stronger.</summary>
    [FromLayout] private readonly SceneObject? m_statBoostText_1Remaining;

    [FromLayout] private readonly ButtonObjects? m_goButtonObjects;

    /// <summary>The seat of the enemy.</summary>
    [FromLayout] private readonly AppearanceVisualPanel? m_seatPanel;

    /// <summary>Objects shown while the enemy sits on its seat.</summary>
    [FromLayout] private readonly List<SceneObject> m_sittingAnchors = [];

    /// <summary>Objects shown when the enemy is beaten and lies on the seat, which then bears the guild's banner.</summary>
    [FromLayout] private readonly List<SceneObject> m_beatenAnchors = [];

    [FromLayout] private readonly GuildBannerIconEntry? m_guildBanner;
    [FromLayout] private readonly SceneObject? m_nextAnchor;

    private bool m_showEncounterInProgress;
    private string m_inProgressPlayerID = "";
    private ZigguratMetaBuffTemplate? m_metaBuffTemplate;

    public CombatPhaseInitInfo? CombatInitInfo { get; private set; }
    public ZigguratEncounterSaveData? EncounterSaveData { get; private set; }

    public bool IsTaken => m_inProgressPlayerID.Length > 0;

    public bool IsDead => m_enemyCharacterEntry?.InitData is not { IsDead: false };

    /// <param name="showEncounterInProgress">Whether to warn the player if another member is already fighting the enemy.</param>
    /// <param name="inProgressPlayerID">The member who is fighting it now; empty if there is none.</param>
    public void Initialize(
        CombatPhaseInitInfo combatInitInfo, CharacterEntry.EntryInitData entryInitData, ZigguratEncounterSaveData encounterSaveData,
        bool showEncounterInProgress, string inProgressPlayerID)
    {
        CombatInitInfo = combatInitInfo;
        EncounterSaveData = encounterSaveData;
        m_metaBuffTemplate = null;
        m_showEncounterInProgress = showEncounterInProgress;
        m_inProgressPlayerID = inProgressPlayerID;
        m_enemyCharacterEntry?.Initialize(entryInitData, OnZigguratEntryClicked);
        m_enemyCharacterEntry?.RefreshEnemyDeathAndHealth(entryInitData.SaveData?.HealthLeft ?? 1);
        m_encounterNameText?.SetText(combatInitInfo.EncounterCard?.Appearance?.Name);
        m_seatPanel?.Initialize(combatInitInfo.EncounterCard?.Appearance);
        if (IsDead)
            m_guildBanner?.ApplyFromLocal();
        m_powerIconVisual?.Initialize(Session.CombatSettings.m_powerRatingStatTID);
        m_teamPowerText?.SetMadlibArgs("AMT", ZigguratHelper.GetEnemyTeam(Session, combatInitInfo)?.GetTeamPower(Session) ?? 0);
        m_guildMateAttackingAnchor?.IsActive = inProgressPlayerID.Length > 0 && !entryInitData.IsDead;
        m_resurrectTimerText?.Owner.IsActive = false;
        m_statBoostText_2Remaining?.IsActive = false;
        m_statBoostText_1Remaining?.IsActive = false;
        m_goButtonObjects?.Initialize(interactable: OnGoButtonClicked, initialInteractable: OnGoButtonClicked);
        SetNext(false);
        UpdateGoButton();
    }

    public void UpdateGoButton()
    {
        m_goButtonObjects?.SetInteractable(!IsDead);
        m_sittingAnchors.ForEach(anchor => anchor.IsActive = !IsDead);
        m_beatenAnchors.ForEach(anchor => anchor.IsActive = IsDead);
    }

    /// <summary>Highlights the encounter that should be fought next.</summary>
    public void SetNext(bool isNext)
    {
        m_nextAnchor?.IsActive = isNext;
        m_goButtonObjects?.SetInitialInteractableState(isNext);
    }

    public void RefreshHP(float healthPerc)
    {
        m_enemyCharacterEntry?.RefreshEnemyDeathAndHealth(healthPerc);
        UpdateGoButton();
    }

    /// <summary>Shows the effect that all enemies of the stage have in common, if it is visible on single enemies.</summary>
    public void RefreshStageMetaBuff(int metaBuffTID, bool isDead, int survivedEnemiesCount)
    {
        m_metaBuffTemplate = Session.Loader.LoadAsset<ZigguratMetaBuffTemplate>(metaBuffTID);
        if (isDead)
            CheckForResurrectTimer();
        RefreshStatBoostText(isDead, survivedEnemiesCount);
    }

    public void CheckForResurrectTimer()
    {
        if (m_metaBuffTemplate?.BuffType is not ZigguratLingeringAfterlifeMetaBuff || EncounterSaveData is not { m_resurrectTime: var time })
            return;
        var resurrection = TimeHelpers.DateTimeForUnixSeconds(time);
        m_resurrectTimerText?.Owner.IsActive = resurrection > Session.UtcNow;
        m_resurrectTimerText?.OnCountdownComplete = () => m_resurrectTimerText.Owner.IsActive = false;
        m_resurrectTimerText?.SetEndTime(resurrection);
    }

    public void RefreshStatBoostText(bool isDead, int survivedEnemiesCount)
    {
        if (m_metaBuffTemplate?.BuffType is not ZigguratEmpowermentMetaBuff)
            return;
        m_statBoostText_2Remaining?.IsActive = survivedEnemiesCount == 2 && !isDead;
        m_statBoostText_1Remaining?.IsActive = survivedEnemiesCount == 1 && !isDead;
    }

    public static bool OnDontShowAgainValue() => SaveDataManager.Instance.ZigguratSkipEncounterInProgress;

    public static void OnDontShowAgainAction(bool toggleValue)
    {
        if (toggleValue)
            SaveDataManager.Instance.SetSkipEncounterInProgress(true);
    }

    public void OnGoButtonClicked() => OnZigguratEntryClicked(m_enemyCharacterEntry);

    public void OnZigguratEntryClicked(CharacterEntry? entry)
    {
        if (CombatInitInfo is not { } initInfo || EncounterSaveData is not { } encounter)
            return;
        var cost = initInfo.EncounterCard?.GetEntranceCost(Session);
        if (IsDead)
            MORVGuildManager.Instance.GetZigguratActivityInfo("", _ => TellWhoDefeatedIt(encounter.m_encounterGUID));
        else if (cost is null)
            MessageBox.OK(Session.LocSettings.DataLoadErrorText);
        else if (!Session.CanSpendAmount(cost))
            NotEnoughCurrencyUI.OpenUI(cost);
        else if (m_inProgressPlayerID.Length == 0 || !m_showEncounterInProgress)
            initInfo.TryOpenCharacterSelectUI();
        else
            EncounterInProgressUI.OKCancel(
                encounter.m_encounterGUID, OnDontShowAgainValue, OnDontShowAgainAction, () => initInfo.TryOpenCharacterSelectUI());
    }

    /// <summary>If the enemy has been resurrected meanwhile, says nothing, because its row has changed.</summary>
    private static void TellWhoDefeatedIt(string encounterGUID)
    {
        if (MORVGuildManager.Instance.ZigguratActivityData?.GetEncounterSaveData(encounterGUID) is { IsComplete: true })
            EnemyDefeatedUI.OpenUI(encounterGUID);
    }
}
