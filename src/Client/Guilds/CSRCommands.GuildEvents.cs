using Platform.Guilds;

namespace MORV.Client;

// Commands for the events and the rules of the player's own guild.
public sealed partial class CSRCommands
{
    private const long MANY_HOURS = 100_000;

    private static MORVGuildManager? OwnGuilds => GuildManager.Instance as MORVGuildManager;

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Starts a Ziggurat activity.")]
    private void StartZigguratActivity() =>
        OwnGuilds?.StartZigguratActivity(MORVGuildManager.ErrorBoxOf(nameof(StartZigguratActivity)));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Completes Ziggurat Stage 1.")]
    private void ZigguratSetStage1Complete() => ZigguratSetStagesComplete(true, false, false, false);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Completes Ziggurat Stage 2.")]
    private void ZigguratSetStage2Complete() => ZigguratSetStagesComplete(true, true, false, false);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Completes Ziggurat Stage 3.")]
    private void ZigguratSetStage3Complete() => ZigguratSetStagesComplete(true, true, true, false);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Completes All Ziggurat Stages and end the event.")]
    private void ZigguratSetComplete() => ZigguratSetStagesComplete(true, true, true, true);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sets various stages of the ziggurat activity complete.")]
    private void ZigguratSetStagesComplete(
        [CSRParameterBool] bool stage1, [CSRParameterBool] bool stage2, [CSRParameterBool] bool stage3, [CSRParameterBool] bool forceEndEvent) =>
        OwnGuilds?.CSRZigguratSetStagesComplete(
            MORVGuildManager.ErrorBoxOf(nameof(MORVGuildManager.CSRZigguratSetStagesComplete)), stage1, stage2, stage3, forceEndEvent);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Deletes Ziggurat activity info.")]
    private void DeleteZigguratActivity() => OwnGuilds?.CSRDeleteZigguratActivity("");

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sets the meta buff for the current Ziggurat Event.")]
    private void SetZigguratMetaBuff([CSRParameterTID(typeof(ZigguratMetaBuffTemplate))] int metaBuffTID) =>
        OwnGuilds?.CSRSetZigguratMetaBuff(metaBuffTID);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL,
        m_description = "Sends the Ziggurat rewards of your guild, with or without consolation rewards.")]
    private void SendZigguratRewards(bool withConsolationRewards = false) => OwnGuilds?.CSRSendZigguratRewards(withConsolationRewards);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL,
        m_description = "Forces a Guild Boss Fight period to end, as if the leaderboard refresh just occurred, which will award the leaderboard "
            + "winners and reset current scores for each encounter.")]
    private void ForceCompleteGuildBossFightPeriod() => OwnGuilds?.CSRForceCompleteGuildBossFightPeriod("", null);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Clear all scores for this guild in the Guild Boss Fight Scores.")]
    private void GuildBossFightClearAllScores() => OwnGuilds?.CSRGuildBossFightClearAllScores("", null);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL,
        m_description = "Set time spans used to mark members as inactive and to mark leader as eligable for removal.")]
    private void SetSeizeTimeSpans(
        [CSRParameterIntRange(0, 23)] int inactiveDays, [CSRParameterIntRange(0, 23)] int inactiveHours,
        [CSRParameterIntRange(0, 23)] int removeLeaderDays, [CSRParameterIntRange(0, 23)] int removeLeaderHours) =>
        OwnGuilds?.CSRSetSeizeTimeSpans(SpanOf(inactiveDays, inactiveHours), SpanOf(removeLeaderDays, removeLeaderHours), errorCode =>
        {
            if (errorCode != GuildErrorCode.None)
                CSR.SubSys.Error($"Failed with GuildErrorCode: {errorCode}");
        });

    /// <summary>Limits the time, because more can be typed than a time span can hold.</summary>
    private static TimeSpan SpanOf(int days, int hours) => TimeSpan.FromHours(Math.Clamp(days * 24L + hours, -MANY_HOURS, MANY_HOURS));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Resets timer associated with rejoining a guild")]
    private void ClearGuildJoinTimer() =>
        OwnGuilds?.CSRClearGuildJoinTimer(new CSRNetworkErrorHandler(ClearGuildJoinTimer));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Tries to rename a guild")]
    private void RenameGuild(string newName) => OwnGuilds?.RenameGuild(
        newName, (answer, status) => MORVGuildManager.ShowError(status, answer?.GuildError, nameof(RenameGuild)));
}
