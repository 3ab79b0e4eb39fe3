namespace MORV.Client;

/// <summary>The guild's ziggurat while it is climbed: a tab for each stage, and the time that is left.</summary>
public sealed class ZigguratUI : Component
{
    public const string STAGE_1_NAME = "Stage1", STAGE_2_NAME = "Stage2", STAGE_3_NAME = "Stage3";

    /// <summary>Its tabs are named like the stages. It shows the panel of the one that is selected.</summary>
    private readonly TabGroup m_tabGroup = null!;

    private readonly CountdownTimer m_eventTimerText = null!;

    private string m_currentStageTabName = "";

    private static CollectedZigguratActivityData? Data => MORVGuildManager.Instance.ZigguratActivityData;

    private static string StageName => Data is not { Stage1Complete: true } ? STAGE_1_NAME : Data.Stage2Complete ? STAGE_3_NAME : STAGE_2_NAME;

    public static ZigguratUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<ZigguratUI>(MORVUISettings.Instance.m_zigguratUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        m_currentStageTabName = "";
        Refresh();
    }

    /// <summary>As long as the stage stays the same, only its panel changes, which sees to that itself.</summary>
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

    /// <summary>Each stage brings new tickets. If that fails, they come the next time.</summary>
    public static void CheckForEntryTicketRefill() =>
        MORVGuildManager.Instance.CheckForZigguratEntryTicketRefill(null, new SilentGiftNetworkErrorHandler());

    /// <param name="openRecapUI">The run is over, and can be looked back on.</param>
    public void CloseUI(bool openRecapUI)
    {
        if (GameManager.ShuttingDown)
            return;
        if (openRecapUI)
            ZigguratRecapUI.OpenUI();
        UIManager.CloseUI(this);
    }

    protected override void OnActivated()
    {
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnZigguratActivityUpdated), Refresh);
        m_tabGroup.DefaultTabDebugName = StageName;
    }

    private void OnClose() => CloseUI(openRecapUI: false);

    private void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.m_zigguratHowItWorksUITID);

    private void OnLeaderboardButtonClicked() => ZigguratLeaderboardUI.OpenUI();
}
