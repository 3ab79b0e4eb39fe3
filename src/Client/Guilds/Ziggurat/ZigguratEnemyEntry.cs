namespace MORV.Client;

/// <summary>One encounter of the ziggurat: the enemy whom it is about, who is fighting it, and the way into the fight.</summary>
public sealed class ZigguratEnemyEntry : Component
{
    private readonly CharacterEntry? m_enemyCharacterEntry;
    private readonly SceneObject? m_guildMateAttackingAnchor;
    private readonly DescriptorVisual? m_powerIconVisual;
    private readonly Label? m_encounterNameText, m_teamPowerText;

    /// <summary>Until a beaten enemy gets up again.</summary>
    private readonly CountdownTimer? m_resurrectTimerText;

    /// <summary>Seen while so many still stand, and each of them is stronger for it.</summary>
    private readonly SceneObject? m_statBoostText_2Remaining, m_statBoostText_1Remaining;

    private readonly ButtonObjects? m_goButtonObjects;

    /// <summary>What the enemy sits on.</summary>
    private readonly AppearanceVisualPanel? m_seatPanel;

    /// <summary>The enemy on its seat; what is left once it is beaten: it lies before the seat, which bears the guild's banner.</summary>
    private readonly List<SceneObject> m_sittingAnchors = [], m_beatenAnchors = [];

    private readonly GuildBannerIconEntry? m_guildBanner;
    private readonly SceneObject? m_nextAnchor;

    private bool m_showEncounterInProgress;
    private string m_inProgressPlayerID = "";
    private ZigguratMetaBuffTemplate? m_metaBuffTemplate;

    public CombatPhaseInitInfo? CombatInitInfo { get; private set; }
    public ZigguratEncounterSaveData? EncounterSaveData { get; private set; }

    public bool IsTaken => m_inProgressPlayerID.Length > 0;

    public bool IsDead => m_enemyCharacterEntry?.InitData is not { IsDead: false };

    /// <param name="showEncounterInProgress">Warns before a fight that another member is fighting already.</param>
    /// <param name="inProgressPlayerID">Who is fighting it now; empty: nobody.</param>
    public void Initialize(
        CombatPhaseInitInfo combatInitInfo, CharacterEntry.EntryInitData entryInitData, ZigguratEncounterSaveData encounterSaveData,
        bool showEncounterInProgress, string inProgressPlayerID)
    {
        CombatInitInfo = combatInitInfo;
        EncounterSaveData = encounterSaveData;
        m_metaBuffTemplate = null;
        (m_showEncounterInProgress, m_inProgressPlayerID) = (showEncounterInProgress, inProgressPlayerID);
        m_enemyCharacterEntry?.Initialize(entryInitData, OnZigguratEntryClicked);
        m_enemyCharacterEntry?.RefreshEnemyDeathAndHealth(entryInitData.SaveData?.HealthLeft ?? 1);
        m_encounterNameText?.SetText(combatInitInfo.EncounterCard?.Appearance?.Name);
        m_seatPanel?.Initialize(combatInitInfo.EncounterCard?.Appearance);
        if (IsDead)
            m_guildBanner?.ApplyFromLocal();
        m_powerIconVisual?.Initialize(Session.CombatSettings.m_powerRatingStatTID);

        // Of those who would be met now. Once all lie, it tells what the guild has beaten.
        m_teamPowerText?.SetMadlibArgs(
            "AMT", ZigguratHelper.GetEnemyTeam(Session, combatInitInfo, includeDead: IsDead)?.GetTeamPower(Session) ?? 0);
        m_guildMateAttackingAnchor?.IsActive = inProgressPlayerID.Length > 0 && !entryInitData.IsDead;
        m_resurrectTimerText?.Owner.IsActive = false;
        m_statBoostText_2Remaining?.IsActive = false;
        m_statBoostText_1Remaining?.IsActive = false;
        m_goButtonObjects?.Initialize(
            interactable: OnGoButtonClicked, nonInteractable: OnGoButtonClicked, initialInteractable: OnGoButtonClicked);
        SetNext(false);
        UpdateGoButton();
    }

    public void UpdateGoButton()
    {
        m_goButtonObjects?.SetInteractable(!IsDead);
        m_sittingAnchors.ForEach(anchor => anchor.IsActive = !IsDead);
        m_beatenAnchors.ForEach(anchor => anchor.IsActive = IsDead);
    }

    /// <summary>Of all ways up, the one that is best taken next is lit.</summary>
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

    /// <summary>What the enemies of the stage have in common may show on each of them.</summary>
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

    private static bool OnDontShowAgainValue() => SaveDataManager.Instance.ZigguratSkipEncounterInProgress;

    private static void OnDontShowAgainAction(bool toggleValue)
    {
        if (toggleValue)
            SaveDataManager.Instance.SetSkipEncounterInProgress(true);
    }

    /// <summary>It may have got up again meanwhile. Then its row has changed, and that says enough.</summary>
    private static void TellWhoDefeatedIt(string encounterGUID)
    {
        if (MORVGuildManager.Instance.ZigguratActivityData?.GetEncounterSaveData(encounterGUID) is { IsComplete: true })
            EnemyDefeatedUI.OpenUI(encounterGUID);
    }

    private void OnGoButtonClicked() => OnZigguratEntryClicked(m_enemyCharacterEntry);

    private void OnZigguratEntryClicked(CharacterEntry? entry)
    {
        if (CombatInitInfo is not { } initInfo || EncounterSaveData is not { } encounter)
            return;
        if (ServiceManager.Instance.BlockingNetworkCommunicationsActive)
        {
            // It may still be counting the tickets. The page waits: news of the guild switch its rows off and on.
            Owner.GetAbove<ZigguratUI>()?.StartRoutine(ClickOnceAnswered(encounter.m_encounterGUID));
            return;
        }
        var cost = initInfo.EncounterCard?.GetEntranceCost(Session);
        if (IsDead)
            MORVGuildManager.Instance.GetZigguratActivityInfo("", _ => TellWhoDefeatedIt(encounter.m_encounterGUID));
        else if (cost is null)
            MessageBox.OK(Session.LocSettings.m_dataLoadErrorText);
        else if (!Session.CanSpendAmount(cost))
            NotEnoughCurrencyUI.OpenUI(cost, 1, null);
        else if (m_inProgressPlayerID.Length == 0 || !m_showEncounterInProgress)
            initInfo.TryOpenCharacterSelectUI();
        else
            EncounterInProgressUI.OKCancel(
                encounter.m_encounterGUID, OnDontShowAgainValue, OnDontShowAgainAction, () => initInfo.TryOpenCharacterSelectUI());
    }

    /// <summary>Whoever has opened something meanwhile doesn't mean to fight under it.</summary>
    private IEnumerator ClickOnceAnswered(string encounterGUID)
    {
        yield return Wait.Until(static () => !ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        if (IsLive && EncounterSaveData?.m_encounterGUID == encounterGUID && !UIManager.IsCovered(this))
            OnZigguratEntryClicked(m_enemyCharacterEntry);
    }
}
