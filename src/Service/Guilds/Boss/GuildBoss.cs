using Platform.Mailbox;

namespace MORV.Service;

/// <summary>A guild's boss: the current week, and the damage done by each member.</summary>
internal sealed class GuildBoss
{
    private readonly Transaction m_transaction;
    private readonly Guild m_guild;
    private readonly GuildBossWeekRow m_week;

    /// <summary>Opens the boss, after bringing it up to date.</summary>
    public GuildBoss(Transaction transaction, Guild guild)
    {
        m_transaction = transaction;
        m_guild = guild;
        m_week = transaction.Database.Find<GuildBossWeekRow>(guild.ID) ?? FirstWeek();
        m_week.Ends = ClockBounds.ClampDeadline(m_week.Ends, Now, WeekLength);
        if (Now >= m_week.Ends)
            EndWeek(m_week.Ends);
        if (m_week.Unpaid != 0 && Now >= m_week.Unpaid + Grace)
            PayWinners();
    }

    public int Week => m_week.Week;

    private const string RANDOM_NAME = "guild boss";
    private GuildSettings Settings => m_transaction.Guilds.Settings;
    private long Now => m_transaction.UtcNow.ToUnixSeconds();
    private long WeekLength => (long)Settings.ActivityPointResetSchedule.StartInterval.TotalSeconds;
    private Population Population => m_transaction.World.Population;

    /// <summary>How many seconds after the end of the week a fight that began in it still counts.</summary>
    private long Grace => (long)m_transaction.Catalogue.Loader.Require<ZigguratSettings>(ZigguratSettings.DefaultTID).GracePeriod;

    /// <summary>Ends the week and pays the winners, if they are due.</summary>
    public static void BringUpToDate(Transaction transaction, Guild guild) => _ = new GuildBoss(transaction, guild);

    public CollectedGuildBossFightData Describe() => new(
        m_guild.ID,
        new()
        {
            m_payoutState = m_week.Unpaid == 0 ? ZigguratRewardPayoutState.None : ZigguratRewardPayoutState.InProgress,
            m_payoutStartTime = m_week.Unpaid,
            m_scheduledEndTime = m_week.Ends,
        },
        m_guild.Members.Select(Describe));

    /// <summary>Records the result of a fight. Only the best one of each week counts.</summary>
    /// <param name="week">The week in which the fight began.</param>
    /// <param name="victoryRewards">Null if the boss was never knocked down in this fight.</param>
    public void Score(
        string playerID, int week, int encounterTID, long score, CombatTeam? team, List<SKUAmount>? victoryRewards, List<SKUAmount> bonusRewards)
    {
        if (week != m_week.Week && (week != m_week.Week - 1 || m_week.Unpaid == 0))
            return;
        var row = FindScore(playerID, week, encounterTID)
            ?? new() { GuildID = m_guild.ID, PlayerID = playerID, Week = week, EncounterTID = encounterTID };
        if (row.Row != 0 && score <= row.Score)
            return;
        row.Score = score;
        row.Team = SerializerBridge.ToJson(team);
        if (victoryRewards is not null)
        {
            row.VictoryRewards = SerializerBridge.ToJson(victoryRewards);
            row.BonusRewards = SerializerBridge.ToJson(bonusRewards);
        }
        if (row.Row == 0)
            m_transaction.Database.Insert(row);
        else
            m_transaction.Database.Update(row);
    }

    /// <summary>For developers: ends the week now, and pays its winners at once.</summary>
    public void EndWeekNow()
    {
        if (m_week.Unpaid != 0)
            PayWinners();
        EndWeek(Now);
        PayWinners();
    }

    /// <summary>For developers: deletes all results.</summary>
    public void ClearScores() => m_transaction.Database.Execute("DELETE FROM guild_boss_scores WHERE GuildID = ?", m_guild.ID);

    private static List<SKUAmount>? ReadRewards(string? rewards) =>
        rewards is null ? null : SerializerBridge.FromJson<List<SKUAmount>>(rewards);

    /// <summary>Creates the first week. It began in the past, so the inhabitants may already have fought.</summary>
    private GuildBossWeekRow FirstWeek()
    {
        var week = new GuildBossWeekRow { GuildID = m_guild.ID, Started = NextEnd() - WeekLength, Ends = NextEnd() };
        m_transaction.Database.Insert(week);
        return week;
    }

    private long NextEnd() => Settings.ActivityPointResetSchedule.GetNextStartTime(m_transaction.UtcNow).ToUnixSeconds();

    private void EndWeek(long end)
    {
        // If the week before still hasn't been paid, because nobody has looked at the boss since, pay it first.
        if (m_week.Unpaid != 0)
            PayWinners();
        var next = NextEnd();
        m_week.Week++;
        m_week.Started = end;
        m_week.Ends = next;
        m_week.Unpaid = end;
        m_transaction.Database.Update(m_week);
    }

    /// <summary>Sends rewards to the members who have done the most damage in the previous week.</summary>
    private void PayWinners()
    {
        var week = m_week.Week - 1;
        var ended = m_week.Unpaid;
        m_week.Unpaid = 0;
        m_transaction.Database.Update(m_week);
        foreach (var encounterTID in Settings.GuildBossEncounters)
        {
            var scores = m_guild.Members.ConvertAll(member => (member.PlayerID, Score: Population.Find(member.PlayerID) is { } inhabitant
                ? ScoreOf(inhabitant, ended - WeekLength, ended)
                : FindScore(member.PlayerID, week, encounterTID)?.Score ?? 0));
            var best = scores.Select(entry => entry.Score).DefaultIfEmpty().Max();
            foreach (var (playerID, _) in scores.Where(entry => entry.Score == best && best > 0))
            {
                new Mailbox(m_transaction, playerID).Send(new Message
                {
                    Subject = MessageSubjects.GUILD_BOSS_WON,
                    Icon = "guild",
                    Attachments = [GiftAttachmentAdapter.Wrap(Settings.GuildBossLeaderboardWinnerRewards)],
                });
            }
        }
    }

    private GuildBossScoreRow? FindScore(string playerID, int week, int encounterTID) => m_transaction.Database.FindWithQuery<GuildBossScoreRow>(
        "SELECT * FROM guild_boss_scores WHERE PlayerID = ? AND GuildID = ? AND Week = ? AND EncounterTID = ?",
        playerID, m_guild.ID, week, encounterTID);

    private GuildBossFightPlayerSaveData Describe(GuildStayRow member)
    {
        var record = new GuildBossFightPlayerSaveData(member.PlayerID);
        foreach (var encounterTID in Settings.GuildBossEncounters)
        {
            record.m_encounters[encounterTID] = Population.Find(member.PlayerID) is { } inhabitant
                ? Describe(inhabitant)
                : Describe(member.PlayerID, encounterTID);
        }
        return record;
    }

    private GuildBossFightPlayerSaveData.GuildBossFightScore Describe(string playerID, int encounterTID)
    {
        var row = FindScore(playerID, m_week.Week, encounterTID);
        return new()
        {
            CurrentScore = row?.Score ?? 0,
            HighScore = m_transaction.Database.ExecuteScalar<long>(
                "SELECT MAX(Score) FROM guild_boss_scores WHERE PlayerID = ? AND EncounterTID = ?", playerID, encounterTID),
            Team = row?.Team is { } team ? SerializerBridge.FromJson<CombatTeam>(team) : null,
            VictoryRewards = ReadRewards(row?.VictoryRewards),
            BonusRewards = ReadRewards(row?.BonusRewards),
        };
    }

    private GuildBossFightPlayerSaveData.GuildBossFightScore Describe(Inhabitant inhabitant)
    {
        var score = ScoreOf(inhabitant, m_week.Started, Now);
        return new() { CurrentScore = score, HighScore = score, Team = score == 0 ? null : PreviewOf(inhabitant) };
    }

    private CombatTeam PreviewOf(Inhabitant inhabitant)
    {
        var team = new CombatTeam();
        foreach (var (place, hero) in Population.PreviewOf(inhabitant).Combatants.Index())
            team.Place(hero, place);
        return team;
    }

    /// <summary>
    /// Calculates the best fight of an inhabitant from their strength and a <see cref="StableRandom"/>, which always gives the same
    /// numbers. That is why nothing has to be stored for them.
    /// </summary>
    private long ScoreOf(Inhabitant inhabitant, long from, long until)
    {
        var habits = m_transaction.Catalogue.Loader.Require<GuildWorldSettings>(tid.Of(GuildWorldSettings.PATH));
        var first = TimeSlot.At(TimeHelpers.DateTimeForUnixSeconds(from));
        var last = TimeSlot.At(TimeHelpers.DateTimeForUnixSeconds(until));
        var random = Population.Random.For(RANDOM_NAME);
        return inhabitant.DailyChoreTimes(random, first, last)
            .Select(time => habits.GetBossDamage(inhabitant.Strength, random.For(inhabitant.Number).For(time.Number).Below(100)))
            .DefaultIfEmpty().Max();
    }
}
