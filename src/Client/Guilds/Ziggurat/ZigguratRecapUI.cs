using Platform.Guilds;

namespace MORV.Client;

/// <summary>The recap of the guild's last run up the ziggurat: how far the guild got, the rewards, and a button to start the next run.</summary>
public sealed class ZigguratRecapUI : Component
{
    private const string UI_MARKER = "ZigguratRecapUI_";
    private const int STAGE_COUNT = 3, SLOT_COUNT = 4;

    [FromLayout] private readonly CoreButton m_again = null!;
    [FromLayout] private readonly Label? m_startEventCurrencyText, m_participantsCountText, m_completeTimeText;
    [FromLayout] private readonly Label? m_stage1DefeatedEnemiesText, m_stage2DefeatedEnemiesText;
    [FromLayout] private readonly GuildBannerIconEntry? m_guildBannerIcon;
    [FromLayout] private readonly AppearanceVisualPanel? m_metabuffPanel;

    /// <summary>How many kinds of reward are shown for each stage.</summary>
    [FromLayout] private readonly int m_rewardDisplayCount = 3;

    // For the three stages, and for the member who did the most damage in the last one.
    [FromLayout] private readonly List<DisplayInfoListVisual> m_stageRewardDisplays = [];
    [FromLayout] private readonly List<Label> m_stageNoRewardsTexts = [];

    [FromLayout] private readonly List<Label> m_completedStageTexts = [], m_incompletedStageTexts = [];
    [FromLayout] private readonly List<SceneObject> m_Stage1Objects = [], m_Stage2Objects = [], m_Stage3Objects = [];

    private readonly List<ZigguratActivityPlayerSaveData> m_playerSaveDataWorkList = [], m_workList = [];

    private static CollectedZigguratActivityData? Data => MORVGuildManager.Instance.ZigguratActivityData;
    private static GuildSettings Settings => Session.GuildSettings;

    private static bool MayBegin => GuildManager.Instance.LocalPlayerInfo is { Role: not GuildMemberRole.MEMBER };

    private static bool HasPoints =>
        MORVGuildManager.Instance.LocalPrivateGuildData?.ActivityPoints >= Settings.ZigguratActivityPointsCost;

    public static ZigguratRecapUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<ZigguratRecapUI>(MORVUISettings.Instance.ZigguratRecapUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        RefreshStartCurrency();
        RefreshGuildInfo();
        if (Data is not { } data)
            return;
        RefreshParticipants(data);
        RefreshStageDefeatedEnemies(data);
        RefreshStage2Metabuff(data);
        RefreshZigguratCompleteTimer(data);
        RefreshCompletionTexts(data);
        RefreshRewardDisplay(data);
    }

    /// <summary>Whether the last enemy was beaten, and the player did the most damage to it.</summary>
    public bool AmITheBestPlayer()
    {
        if (Data is not { Stage3Complete: true })
            return false;
        ZigguratHelper.GetGuildMembersInHighestDamageOrder(Session, m_playerSaveDataWorkList, m_workList);
        return m_workList.FirstOrDefault()?.PlayerID == MORVUserManager.LocalPlayerHandleID;
    }

    /// <summary>Adds up the rewards of each kind, and returns no more kinds than there is room for.</summary>
    /// <returns>Null if there is nothing to show.</returns>
    public List<SKUAmount>? GetRewardsInStack(IReadOnlyList<SKUAmount>? rawRewards)
    {
        List<SKUAmount> rewards = [.. new SKUAmountAccumulator(Session, rawRewards ?? []).GetTotalsAsSKUAmount()
            .Where(total => total.Amount != 0).Take(m_rewardDisplayCount)];
        return rewards.Count > 0 ? rewards : null;
    }

    public static void RestartEvent() => GuildEvents.Instance.StartZiggurat(GoToNewRun);

    /// <summary>Highlights the button only if the player can start a run. Otherwise a click only explains why not.</summary>
    public void RefreshStartCurrency()
    {
        m_startEventCurrencyText?.SetMadlibArgs("AMT", Settings.ZigguratActivityPointsCost);
        m_again.Style = MayBegin && HasPoints ? "primary" : "secondary";
    }

    public void RefreshGuildInfo()
    {
        if (GuildManager.Instance.LocalGuildInfo is { } guild)
            m_guildBannerIcon?.Apply(guild.BannerImageUrl, guildLevel: 0, fillAmount: -1, useDefaultIfLocalNotFound: true);
    }

    public void RefreshParticipants(CollectedZigguratActivityData data)
    {
        if (GuildManager.Instance.LocalGuildInfo is not { } guild)
            return;
        var climbers = data.PlayerActivityData.Count(player => player.NumTimesAttacked > 0);
        m_participantsCountText.SetMadlibArgs("CUR", climbers, refresh: false);

        // Some of the climbers may have left the guild since, so there can be more of them than members.
        m_participantsCountText.SetMadlibArgs("MAX", Math.Max(guild.MemberCount, climbers));
    }

    public void RefreshStageDefeatedEnemies(CollectedZigguratActivityData data)
    {
        m_stage1DefeatedEnemiesText.SetMadlibArgs("CUR", data.Stage1DefeatedEnemycount, refresh: false);
        m_stage1DefeatedEnemiesText.SetMadlibArgs("MAX", data.Stage1Encounters?.Count ?? 0);
        m_stage2DefeatedEnemiesText.SetMadlibArgs("CUR", data.Stage2DefeatedEnemycount, refresh: false);
        m_stage2DefeatedEnemiesText.SetMadlibArgs("MAX", data.Stage2Encounters?.Count ?? 0);
    }

    public void RefreshStage2Metabuff(CollectedZigguratActivityData data) =>
        m_metabuffPanel?.Initialize(data.GetMetaBuff(Session.Loader)?.Appearance);

    public void RefreshZigguratCompleteTimer(CollectedZigguratActivityData data)
    {
        var seconds = (data.Stage3Complete ? data.Stage3CompletedTime : data.ScheduledEndTime) - data.StartTime;
        if (seconds >= 0)
            m_completeTimeText?.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateTimeTextForSeconds(seconds));
    }

    public void RefreshCompletionTexts(CollectedZigguratActivityData data)
    {
        List<bool> isComplete = [data.Stage1Complete, data.Stage2Complete, data.Stage3Complete];
        m_Stage1Objects.ForEach(thing => thing.IsActive = isComplete[0]);
        m_Stage2Objects.ForEach(thing => thing.IsActive = isComplete[1]);
        m_Stage3Objects.ForEach(thing => thing.IsActive = isComplete[2]);
        if (m_completedStageTexts.Count != STAGE_COUNT || m_incompletedStageTexts.Count != STAGE_COUNT)
            return;
        foreach (var (stage, isDone) in isComplete.Index())
        {
            m_completedStageTexts[stage].Owner.IsActive = isDone;
            m_incompletedStageTexts[stage].Owner.IsActive = !isDone;
        }
    }

    public void RefreshRewardDisplay(CollectedZigguratActivityData data)
    {
        if (m_stageRewardDisplays.Count != SLOT_COUNT || m_stageNoRewardsTexts.Count != SLOT_COUNT)
            return;
        var settings = Session.ZigguratSettings;
        var hasNone = !data.Stage1Complete && !data.Stage2Complete && !data.Stage3Complete;
        IReadOnlyList<SKUAmount>?[] rewards =
        [
            data.Stage1Complete ? settings.Stage1CompleteRewards : hasNone ? settings.ConsolationRewards : null,
            data.Stage2Complete ? settings.Stage2CompleteRewards : null,
            data.Stage3Complete ? settings.Stage3CompleteRewards : null,
            AmITheBestPlayer() ? settings.Stage3HighestDamageRewards : null,
        ];
        foreach (var (slot, raw) in rewards.Index())
        {
            var shown = GetRewardsInStack(raw);
            m_stageRewardDisplays[slot].Initialize(shown, $"{UI_MARKER}{slot}");
            m_stageNoRewardsTexts[slot].Owner.IsActive = shown is null;
        }
    }

    [FromLayout]
    public void OnStartNewEventClicked()
    {
        if (!GuildManager.Instance.HasLocalPlayerInfo)
            return;

        // Another officer has started a run since this screen was opened.
        if (Data is { IsActive: true })
            GoToNewRun();
        else if (MayBegin)
            ZigguratUnlockUI.OpenUI(RestartEvent);
        else
            MORVGuildManager.ShowWhoMayStartZiggurat();
    }

    [FromLayout]
    public void OnLeaderboardClicked() => ZigguratLeaderboardUI.OpenUI();

    [FromLayout]
    public void OnSeeParticipantsClicked() => ZigguratParticipantsUI.OpenUI();

    [FromLayout]
    public void CloseUI() => UIManager.CloseUI(this);

    protected override void OnActivated()
    {
        Listen(typeof(GuildManager), nameof(GuildManager.OnLocalPlayerUpdated), RefreshStartCurrency);
        Listen(typeof(GuildManager), nameof(GuildManager.OnLocalGuildUpdated), RefreshStartCurrency);
    }

    protected override void OnDeactivated()
    {
        m_playerSaveDataWorkList.Clear();
        m_workList.Clear();
        m_stageRewardDisplays.ForEach(display => display.Clear());
    }

    private static void GoToNewRun()
    {
        ZigguratUI.OpenUI();
        UIManager.CloseUI(UIManager.Instance.GetUI<ZigguratRecapUI>());
    }
}
