namespace MORV.Client;

/// <summary>
/// The screen before a visit to the lagoon: its current requirements, the goblins' rewards, and the party. Heroes are moved with two
/// clicks: the hero, then the destination.
/// </summary>
public sealed partial class LootLagoonStartUI : CharacterInventoryHolder
{
    [FromLayout] private readonly List<LootLagoonRequirementEntry> m_requirementEntries = [];
    [FromLayout] private readonly List<LootLagoonRequirementEntry.SortOrder> m_requirementSortOrder = [];
    [FromLayout] private readonly List<LootLagoonGoblinEntry> m_goblinEntries = [];

    /// <summary>The reward multipliers of the first defeated goblin, the second, and so on.</summary>
    [FromLayout] private readonly List<Label> m_multiplierTexts = [];

    [FromLayout] private readonly CountdownTimer m_countdownTimer = null!;
    [FromLayout] private readonly SceneObject m_startButtonEnabled = null!, m_startButtonDisabled = null!;
    [FromLayout] private readonly CharacterInventoryPanel m_characterInventoryPanel = null!;
    [FromLayout, TemplateIDField] private readonly int m_requirementsFailedUITID;
    [FromLayout] private readonly List<CurrencyBalanceVisual> m_entranceCost = [];

    // The shop page that sells dice rolls for the lagoon.
    [FromLayout] private readonly int m_storeFrontIndex, m_tabID;

    private MORVActivityInstance? m_activityInstance;
    private LootLagoonActivityTemplate? m_activityTemplate;
    private List<int> m_requirements = [];

    public override CharacterInventoryPanel CharInventoryPanel => m_characterInventoryPanel;

    public override bool HasRecommendations => false;

    private static ActivitySaveDataContainer Data => Session.ActivitySaveData;

    /// <param name="startingParty">If null, the party of the last visit in this period is used, if any.</param>
    public void Initialize(
        MORVActivityInstance? activityInstance, IReadOnlyList<int> requirements, IReadOnlyList<SKUAmount> rewards,
        IReadOnlyList<string>? startingParty)
    {
        m_activityInstance = activityInstance;
        m_activityTemplate = activityInstance?.Template as LootLagoonActivityTemplate;
        m_requirements = [.. requirements];
        if (activityInstance is null || m_activityTemplate is null)
            return;

        m_countdownTimer.SetEndTime(activityInstance.EndTime);
        LootLagoonRequirementEntry.InitializeRequirements(m_requirementEntries, m_requirements, m_requirementSortOrder);
        LootLagoonGoblinEntry.InitializeGoblins(m_goblinEntries, m_activityTemplate.GoblinEncounters, rewards, overrideClickAction: null);
        foreach (var (fallen, text) in m_multiplierTexts.Index())
            text.SetMadlibArgs("AMT", m_activityTemplate.GetLootScaler(fallen));
        m_party = FindParty(activityInstance, startingParty);
        m_selectedID = null;
        m_characterInventoryPanel.FixedLevel = m_activityTemplate.PartyProgression;
        m_characterInventoryPanel.CharacterSelectionInit(
            IsFilteredOut, m_activityTemplate.TID, recommendedHeroes: null, CharacterInventoryPanel.SortType.None, showLockedState: false,
            hideElement: false, additionalDescriptorInfo: tid.NULL);
        m_characterInventoryPanel.ClearSelected();
        m_gearWarningAmount = m_activityTemplate.GearWarningAmount;
        Refresh();
    }

    /// <summary>Updates everything except the list of heroes.</summary>
    public void Refresh()
    {
        LootLagoonRequirementEntry.UpdateRequirements(m_requirementEntries, m_party);
        UpdateStartButton();
        UpdateParty();
    }

    public void CloseUI()
    {
        CloseHeroFilterUI();
        UIManager.CloseUI(this);
    }

    /// <summary>Starts the visit. The disabled button calls this too, which then says what is missing.</summary>
    [FromLayout]
    public void OnStartButton()
    {
        if (m_activityTemplate is not { } lagoon || m_activityInstance is not { } activity)
            return;
        if (!activity.IsActive)
            MessageBox.OK(Session.LocSettings.LootLagoonLockedText);
        else if (!CanPay())
            NotEnoughCurrencyUI.OpenUI(lagoon.EntranceCost);
        else if (!MeetsRequirements())
            UIManager.OpenTracked<LootLagoonRequirementsFailedUI>(m_requirementsFailedUITID)?.Initialize(m_requirements, m_party, m_requirementSortOrder);
        else if (Data.LootLagoonSessionOpen)
            MessageBox.OK(Session.LocSettings.LootLagoonAlreadyActive);
        else
            GameModeHelpers.TryChangeGameMode(StartSession);
    }

    [FromLayout]
    public void OnInfoButton() => m_activityInstance?.OpenInfoUI(null);

    [FromLayout]
    public void OnShopButton() => ShopUI.OpenUI(new ShopUI.OpenShopArgs(m_storeFrontIndex, m_tabID));

    [FromLayout]
    public void OnBackButton() => CloseUI();

    protected override void OnCreated() => m_countdownTimer.OnCountdownComplete = Refresh;

    protected override void OnActivated()
    {
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnActivitiesUpdated);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), UpdateStartButton);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ReleasePartyEntries();
        m_activityInstance = null;
        m_activityTemplate = null;
        m_selectedID = null;
    }

    private bool CanPay() => m_activityTemplate?.EntranceCost is not { } cost || cost.CanSpendAmount(Session);

    private bool MeetsRequirements() => LootLagoonActivityTemplate.MeetsPartyRequirements(Session, m_party, m_requirements);

    private void UpdateStartButton()
    {
        if (m_activityTemplate is null)
            return;
        var canStart = CanPay() && MeetsRequirements();
        m_startButtonEnabled.IsActive = canStart;
        m_startButtonDisabled.IsActive = !canStart;
        m_entranceCost.ForEach(cost => cost.Initialize(m_activityTemplate.EntranceCost, showAmtOnly: true, colorize: true, BalanceDisplayType.On));
    }

    /// <summary>Closes the screen if the lagoon has closed. If its requirements have changed, shows the new ones and keeps the party.</summary>
    private void OnActivitiesUpdated()
    {
        if (m_activityTemplate is null)
            return;
        if (MORVActivityManager.Instance.GetActiveMORVActivity(m_activityTemplate.TID) is not { } activity)
        {
            MessageBox.OK("LAGOON_END_CLOSED", icon: "clock");
            UIManager.CloseAllAbove(this);
            CloseUI();
        }
        else if (!Data.LootLagoonRequirements.Order().SequenceEqual(m_requirements.Order()))
            Initialize(activity, Data.LootLagoonRequirements, Data.LootLagoonRewards, [.. m_party]);
    }

    private void StartSession()
    {
        if (m_activityTemplate is { } lagoon)
            MORVActivityManager.Instance.StartLootLagoonSession(
                lagoon.TID, m_party, new ActivityAlwaysReloadNetworkErrorHandler(OnStartButton), OnSessionStarted);
    }

    private void OnSessionStarted(MORVActivityInstance? activity)
    {
        if (activity is null || m_activityTemplate is not { } lagoon)
            return;
        PlayerDataManager.Instance.QueueBoardResync(lagoon.BoardTID);
        OnScreen.Of<LootLagoonOnScreen>(lagoon)?.EnterLootLagoon();
        CloseUI();
    }
}
