namespace MORV.Client;

/// <summary>The screen that celebrates a new player level: its rewards, what it unlocks, and which limits it raises.</summary>
public sealed class PlayerLevelUpUI : Component
{
    private const string SHOW_UNLOCKED_SECTION_BOOL = "bShowUnlocked";
    private const string INV_ITEM_UI_MARKER = "PlayerLevel";

    [FromLayout] private readonly Animator m_animator = null!;
    [FromLayout] private readonly Label m_levelText = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewardsList = null!, m_unlocksList = null!;
    [FromLayout] private readonly EntryListElement m_rewardEntryContainer = null!;
    [FromLayout, TemplateIDField] private readonly int m_capacityIncreaseLevelUpEntryTID;

    private Action? m_onComplete;

    /// <param name="userData">The player's data, whose displayed level is the new one.</param>
    /// <param name="onComplete">Called when the screen has closed.</param>
    public static PlayerLevelUpUI? OpenUI(UserSaveData userData, Action? onComplete)
    {
        var screen = UIManager.OpenTracked<PlayerLevelUpUI>(MORVUISettings.Instance.PlayerLevelUpUITID);
        screen?.Initialize(userData, onComplete);
        return screen;
    }

    public void Initialize(UserSaveData userData, Action? onComplete)
    {
        var shown = userData.DisplayedPlayerProgression;
        var levels = Session.GameSettings.GetPlayerProgression(Session.Loader);
        m_onComplete = onComplete;
        m_levelText.SetMadlibArgs("AMT", shown.LevelDisplay);
        m_rewardEntryContainer.ClearEntries();
        if (levels?.GetCostForIndex(shown.Level) is { } level)
        {
            ShowRewards(level, isLast: shown.Level >= Session.UserSaveData.PlayerProgression.Level);
            m_unlocksList.Initialize(AccountingHelpers.GetDisplayInfos(Session, level.LevelUpDescriptors), INV_ITEM_UI_MARKER);
            ShowCapacities(level, levels.GetCostForIndex(shown.Level - 1));
        }
        UIUtils.SetBool(m_animator, SHOW_UNLOCKED_SECTION_BOOL, m_unlocksList.EntryCount > 0);
        UIUtils.UpdateAnimator(m_animator); // applied now, because the button would jump one frame later
        AudioManager.PlaySound("level-up");
    }

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    public void CloseUI() => UIManager.CloseUI(this);

    protected override void OnDeactivated()
    {
        var complete = m_onComplete;
        m_onComplete = null;
        if (!GameManager.ShuttingDown)
            complete?.Invoke();
    }

    /// <summary>
    /// Shows what was granted. If several levels were reached at once, their rewards came together, so each screen shows those defined for
    /// its level.
    /// </summary>
    private void ShowRewards(PlayerProgressionCost level, bool isLast)
    {
        var player = PlayerDataManager.Instance;
        List<DisplayInfo> granted = [.. player.LevelUpDisplayInfos];
        if (isLast && granted.Count > 0)
            m_rewardsList.Initialize(granted, INV_ITEM_UI_MARKER);
        else
            m_rewardsList.Initialize(level.m_rewardPlayer, INV_ITEM_UI_MARKER);
        player.ClearLevelUpDisplayInfos();
    }

    private void ShowCapacities(PlayerProgressionCost level, PlayerProgressionCost? previous)
    {
        foreach (var capacity in level.Capacities.Where(capacity => capacity.IsValid(Session)))
        {
            m_rewardEntryContainer.AddEntry<CapacityIncreaseEntry>(m_capacityIncreaseLevelUpEntryTID)
                ?.Initialize(capacity.ID, previous?.GetCapacity(capacity.ID) ?? 0, capacity.Amount);
        }
    }
}
