namespace MORV.Shared;

/// <summary>What a fight against the guild's boss brings: the more often it had to get up, the more.</summary>
public sealed class GuildBossFightRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount>? GetRewards(EventParticipant participant)
    {
        if (participant.GetDataByType<GameSession>() is not { } session || participant.GetDataByType<EncounterCompleteData>() is not { } fight)
            return null;

        // Winning without a fight brings what the player's best one of this week has brought.
        if (fight.Result == EncounterResultType.AutoWin && VipProgressionCostTemplate.GetGuildBossAutoWinEnabled(session)
            && FindRecord(session)?.m_encounters.GetValueOrDefault(fight.EncounterCardTID)?.VictoryRewards is { } rewards)
            return rewards;

        if (fight.Scores is not [var levelsGained, ..])
            return null;
        return session.GuildSettings.GetGuildBossRewardEntryForLevel((int)levelsGained)?.m_boss is { } reward ? [reward] : [];
    }

    private static GuildBossFightPlayerSaveData? FindRecord(GameSession session) =>
        session.Identity.GuildBossFightData?.m_playerData.Find(player => player.m_playerID == session.Identity.PlayerHandleID);
}
