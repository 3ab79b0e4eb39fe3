namespace MORV.Client;

/// <summary>The screen for the guild's current run up the ziggurat, with a tab for each stage and the remaining time.</summary>
public sealed class ZigguratUI : Component
{
    public const string STAGE_1_NAME = "Stage1", STAGE_2_NAME = "Stage2", STAGE_3_NAME = "Stage3";

    /// <summary>The tabs have the names of the stages. Each shows its own panel.</summary>
    [FromLayout] private readonly TabGroup m_tabGroup = null!;

    [FromLayout] private readonly CountdownTimer m_eventTimerText = null!;

    private string m_currentStageTabName = "";

    private static CollectedZigguratActivityData? Data => MORVGuildManager.Instance.ZigguratActivityData;

    private static string StageName => Data is not { Stage1Complete: true } ? STAGE_1_NAME : Data.Stage2Complete ? STAGE_3_NAME : STAGE_2_NAME;

    public static ZigguratUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<ZigguratUI>(MORVUISettings.Instance.ZigguratUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        m_currentStageTabName = "";
        Refresh();
    }

    /// <summary>Closes the screen if the run is over, and otherwise selects the current stage. The panels refresh themselves.</summary>
    public void Refresh()
    {
        if (Data is not { IsActive: true })
        {
            UIManager.CloseAllAbove(this);
            CloseUI(openRecapUI: Data is not null);
            return;
        }
        if (StageName == m_currentStageTabName)
            return;
        m_currentStageTabName = StageName;
        var isLater = false;
        foreach (var stage in (string[])[STAGE_1_NAME, STAGE_2_NAME, STAGE_3_NAME])
        {
            m_tabGroup.FindTab(stage)?.IsLocked = isLater;
            if (stage != m_currentStageTabName)
                continue;
            m_tabGroup.SelectTab(stage);
            isLater = true;
        }
        m_eventTimerText.SetEndTime(TimeHelpers.DateTimeForUnixSeconds(Data.ScheduledEndTime));
        CheckForEntryTicketRefill();
    }

    /// <summary>Collects the new tickets of a stage. If that fails, it is tried again the next time.</summary>
    public static void CheckForEntryTicketRefill() =>
        MORVGuildManager.Instance.CheckForZigguratEntryTicketRefill(null, new SilentGiftNetworkErrorHandler());

    /// <param name="openRecapUI">Whether to open the recap, because the run is over.</param>
    public void CloseUI(bool openRecapUI)
    {
        if (GameManager.ShuttingDown)
            return;
        if (openRecapUI)
            ZigguratRecapUI.OpenUI();
        UIManager.CloseUI(this);
    }

    [FromLayout]
    public void OnClose() => CloseUI(openRecapUI: false);

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.ZigguratHowItWorksUITID);

    [FromLayout]
    public void OnLeaderboardButtonClicked() => ZigguratLeaderboardUI.OpenUI();

    protected override void OnActivated()
    {
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnZigguratActivityUpdated), Refresh);
        m_tabGroup.DefaultTabDebugName = StageName;
    }
}
