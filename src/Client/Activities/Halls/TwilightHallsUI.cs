namespace MORV.Client;

/// <summary>The list of difficulties in the twilight halls: which ones are unlocked, their bosses and their rewards.</summary>
public sealed class TwilightHallsUI : Component
{
    private const string LOADING_ID = "TWILIGHTHALLSUI_LOADING", INV_ITEM_UI_MARKER = "TwilightHallsInfo";

    [FromLayout, TemplateIDField] private readonly int m_twilightHallsTID;
    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly Image? m_icon;
    [FromLayout] private readonly CountdownTimer? m_timeLeft;
    [FromLayout] private readonly DisplayInfoListVisual? m_tierRewards;
    [FromLayout] private readonly SceneObject m_listRoot = null!;
    [FromLayout, TemplateIDField] private readonly int m_difficultyLevelEntryTID;

    private readonly List<TwilightHallsEntry> m_difficultyEntryList = [];
    private MORVActivityInstance? m_activity;
    private TwilightHallsActivityTemplate? m_template;

    /// <summary>Null until the service has sent them.</summary>
    private HashSet<int>? m_recommendedHeroes;

    public void Initialize()
    {
        if (MORVActivityManager.Instance.GetActivity(m_twilightHallsTID) is not MORVActivityInstance activity)
            return;
        m_activity = activity;
        m_timeLeft?.SetEndTime(activity.EndTime);
        m_template = activity.Template as TwilightHallsActivityTemplate;
        if (m_template is null)
            return;
        Refresh(recreateEntries: true);
        LoadingOverlay.Push(LOADING_ID);
        GetTwilightHallsDetails();
    }

    public void Refresh(bool recreateEntries)
    {
        if (m_template?.Appearance is not { } look)
            return;
        m_titleText.SetText(look.Name);
        m_icon?.ApplySprite(look.SpriteTID);
        if (!recreateEntries)
            return;
        RecreateEntries();
        RecreateLootEntries();
    }

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void DestroyEntries() => GameObjectPool.ReleaseAllToPool(m_difficultyEntryList);

    public void CreateEntries()
    {
        for (var index = 0; index < m_template?.DifficultyLevels.Count; index++)
        {
            if (GameObjectPool.GetFromPool<TwilightHallsEntry>(m_difficultyLevelEntryTID, m_listRoot) is not { } entry)
                continue;
            m_difficultyEntryList.Add(entry);
            entry.Owner.IsActive = true;
            entry.Initialize(m_template, index, OnEntryClicked);
        }
    }

    public void RecreateLootEntries()
    {
        DestroyLootEntries();
        CreateLootEntries();
    }

    public void DestroyLootEntries() => m_tierRewards?.Clear();

    public void CreateLootEntries()
    {
        if (m_template is not null)
            m_tierRewards?.Initialize(AccountingHelpers.GetDisplayInfos(Session, m_template.Rewards), INV_ITEM_UI_MARKER);
    }

    /// <summary>Requests the recommended heroes. The screen is blocked until there is an answer, even a bad one.</summary>
    public void GetTwilightHallsDetails() => MORVActivityManager.Instance.GetTwilightHallsDetails(
        m_activity?.TID ?? tid.NULL, new ActivityAlwaysReloadNetworkErrorHandler(GetTwilightHallsDetails), answer =>
        {
            if (answer is { Status: PlayerDataResponseStatus.None, Heroes: { } heroes })
                m_recommendedHeroes = [.. heroes];
            LoadingOverlay.Pop(LOADING_ID);
        });

    /// <summary>Returns whether the player can enter. If not, a message box says why.</summary>
    public bool CheckIfPlayerCanAfford()
    {
        if (m_activity is null || m_template is null)
            return false;
        if (!m_activity.IsActive)
            MessageBox.OK(Session.LocSettings.TwilightHallsLockedText, icon: "door");
        else if (m_template.EntranceCost is not { } cost || Session.CanSpendAmount(cost))
            return true;
        else
            NotEnoughCurrencyUI.OpenUI(cost);
        return false;
    }

    public void OnEntryClicked(int difficultyIndex)
    {
        if (CheckIfPlayerCanAfford())
            UIManager.OpenTracked<TwilightHallsCharacterSelectionUI>(MORVUISettings.Instance.TwilightHallsCharacterSelectionUITID)
                ?.Initialize(m_activity!, difficultyIndex, m_recommendedHeroes);
    }

    [FromLayout]
    public void OnRecommendedHeroesClicked() => CharacterLibraryRecommendedUI.OpenUI([.. m_recommendedHeroes ?? []]);

    [FromLayout]
    public void OnHowItWorksClicked() => m_activity?.OpenInfoUI(null);

    [FromLayout]
    public void OnCloseButtonClicked() => UIManager.CloseUI(this);

    protected override void OnDeactivated()
    {
        LoadingOverlay.Pop(LOADING_ID);
        if (m_template is not null)
            PlayerDataManager.Instance.MarkDungeonGroupSeen(m_template.GroupID, true);
        DestroyEntries();
        m_activity = null;
        m_template = null;
    }
}
