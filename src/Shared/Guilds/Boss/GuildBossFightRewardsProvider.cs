namespace MORV.Shared;

/// <summary>The rewards of a fight against the guild boss. They grow with the number of times that the boss was revived.</summary>
public sealed class GuildBossFightRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount>? GetRewards(EventParticipant participant)
    {
        if (participant.GetDataByType<GameSession>() is not { } session || participant.GetDataByType<EncounterCompleteData>() is not { } fight)
            return null;

        // An auto-win gives the rewards of the player's best fight of this week.
        if (fight.Result == EncounterResultType.AutoWin && VipProgressionCostTemplate.GetGuildBossAutoWinEnabled(session)
            && FindRecord(session)?.EncounterScores.GetValueOrDefault(fight.EncounterCardTID)?.VictoryRewards is { } rewards)
            return rewards;

        if (fight.Scores is not [var levelsGained, ..])
            return null;
        return session.GuildSettings.GetGuildBossRewardEntryForLevel((int)levelsGained)?.BossReward is { } reward ? [reward] : [];
    }

    private static GuildBossFightPlayerSaveData? FindRecord(GameSession session) =>
        session.Identity.GuildBossFightData?.PlayerData.FirstOrDefault(player => player.PlayerID == session.Identity.PlayerHandleID);
}
