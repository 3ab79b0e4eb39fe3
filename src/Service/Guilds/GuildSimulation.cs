using Platform.Guilds;

namespace MORV.Service;

/// <summary>Simulates the guilds: members earn activity points, weeks end, members come and go, and requests to join are answered.</summary>
/// <remarks>All guilds are simulated together, because an inhabitant can only be in one of them.</remarks>
internal sealed class GuildSimulation : ISimulation
{
    private const string KEY = "guilds";

    private readonly Transaction m_transaction;
    private readonly Population m_population;
    private readonly GuildWorldSettings m_habits;
    private readonly ZigguratSimulation m_ziggurats;

    private List<Guild> m_guilds = [];
    private List<(Guild Guild, Inhabitant Who)> m_workers = [];
    private List<Inhabitant> m_free = [];

    /// <summary>The guilds with real players, each with its inhabitants.</summary>
    private List<(Guild Guild, List<Inhabitant> Members)> m_climbers = [];
    private List<GuildRequestRow> m_requests = [];
    private bool m_isRead;

    private GuildSimulation(Transaction transaction)
    {
        m_transaction = transaction;
        m_population = transaction.World.Population;
        m_habits = transaction.Catalogue.Loader.Require<GuildWorldSettings>(tid.Of(GuildWorldSettings.PATH));
        m_ziggurats = new(transaction.Guilds, m_population, m_habits);
    }

    public string Key => KEY;

    private GuildRepository Repository => m_transaction.Guilds;

    /// <summary>Returns the guilds, after bringing them up to date.</summary>
    public static GuildRepository BringUpToDate(Transaction transaction)
    {
        var simulation = new GuildSimulation(transaction);
        if (transaction.Database.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM guild_stays)") == 0)
            new GuildGenerator(transaction, simulation.m_habits).Generate();
        transaction.World.BringUpToDate(simulation);
        return transaction.Guilds;
    }

    /// <summary>Returns how long a master has to be away before a member can take over, and before they are replaced automatically.</summary>
    public static (TimeSpan Inactive, TimeSpan Replaced) SeizeTimes(Transaction transaction)
    {
        var habits = transaction.Catalogue.Loader.Require<GuildWorldSettings>(tid.Of(GuildWorldSettings.PATH));
        return transaction.Database.Find<SeizeTimesRow>(0) is { } row
            ? (TimeSpan.FromSeconds(row.InactiveSeconds), TimeSpan.FromSeconds(row.ReplacedSeconds))
            : (TimeSpan.FromDays(habits.m_daysUntilSeizable), TimeSpan.FromDays(habits.m_daysUntilReplaced));
    }

    public void Play(TimeSlot slot, StableRandom random)
    {
        if (!m_isRead)
            Read(slot);
        EndWeeks(slot);
        DoChores(slot, random.For("chore"));
        PlayZiggurats(slot, random.For("ziggurat"));
        AnswerRequests(slot);
        JoinAndLeave(slot, random.For("move").For(slot.Number));
        if (slot.Number % TimeSlot.PER_DAY == 0)
            ReplaceMissingMasters(slot);
    }

    private static bool Happens(StableRandom random, float timesADay) => random.Below(1_000_000) < timesADay * 1_000_000 / TimeSlot.PER_DAY;

    private GuildRules Rules(TimeSlot slot) => new(m_transaction, slot.Start);

    private void Read(TimeSlot slot)
    {
        m_isRead = true;
        m_guilds = Repository.All;
        var latest = slot.Start + Repository.Settings.ActivityPointResetSchedule.StartInterval;
        foreach (var guild in m_guilds)
            guild.Data.NextActivityPointReset = ClockBounds.ClampPast(guild.Data.NextActivityPointReset, latest);
        m_workers = [.. from guild in m_guilds from member in guild.Members
                        let who = m_population.Find(member.PlayerID) where who is not null select (guild, who)];
        m_climbers = [.. from guild in m_guilds
                         let members = m_workers.FindAll(worker => worker.Guild == guild).ConvertAll(worker => worker.Who)
                         where members.Count < guild.Members.Count select (guild, members)];
        m_free = [.. m_population.All.Except(m_workers.Select(worker => worker.Who))];
        m_transaction.Database.Execute("UPDATE guild_requests SET Since = ?1 WHERE Since > ?1", m_transaction.UtcNow.ToUnixMS());
        m_requests = m_transaction.Database.Query<GuildRequestRow>("SELECT * FROM guild_requests ORDER BY Row");
    }

    private void EndWeeks(TimeSlot slot)
    {
        foreach (var guild in m_guilds.Where(guild => guild.Data.m_nextActivityPointReset <= slot.Start.ToUnixSeconds()))
        {
            if (guild.Data.m_guildPointInfos.MaxBy(info => info.Amount) is { Amount: > 0 } best)
            {
                var score = guild.Data.m_guildPointInfos.Sum(info => info.Amount);
                guild.Row.Score = int.CreateSaturating((long)guild.Row.Score + score);
                new GuildNews.WeekComplete(guild, slot.Start, score, best.PlayerID, best.Amount).Publish(m_transaction);
            }
            guild.Data.m_guildPointInfos.Clear();
            guild.Data.m_activityPoints = 0;
            guild.Data.NextActivityPointReset = Repository.Settings.ActivityPointResetSchedule.GetNextStartTime(slot.Start);
        }

        // Players get their rewards for the boss even if nobody looks at it again.
        foreach (var (guild, _) in m_climbers)
            GuildBoss.BringUpToDate(m_transaction, guild);
    }

    private void DoChores(TimeSlot slot, StableRandom random)
    {
        foreach (var (guild, who) in m_workers)
        {
            for (var chore = 0; chore < m_habits.m_choresADay; chore++)
            {
                if (who.DoesDailyChore(random.For(chore), slot))
                    guild.Help(who.PlayerID, m_habits.m_choreRewards, slot.Start);
            }
        }
    }

    private void PlayZiggurats(TimeSlot slot, StableRandom random)
    {
        foreach (var (guild, members) in m_climbers)
            m_ziggurats.Play(guild, members, slot, random.For(guild.ID));
    }

    /// <summary>Officers who are inhabitants accept all requests to join while there is room. Inhabitants accept all invitations.</summary>
    private void AnswerRequests(TimeSlot slot)
    {
        foreach (var request in m_requests.FindAll(request => request.Since < slot.Start.ToUnixMS()))
        {
            if (Repository.Find(request.GuildID) is not { } guild)
                continue;
            var action = guild.IsFull ? GuildMembershipAction.REJECT : GuildMembershipAction.ACCEPT;
            if (request.IsInvitation && m_population.Find(request.PlayerID) is not null)
                RunAndReload(() => Rules(slot).AnswerInvitation(guild, request.PlayerID, action));
            else if (!request.IsInvitation && FindAnsweringOfficer(guild) is { } officer)
                RunAndReload(() => Rules(slot).AnswerRequest(guild, officer.PlayerID, request.PlayerID, action));
        }
    }

    /// <returns>Null if only real players can answer requests to join.</returns>
    private GuildStayRow? FindAnsweringOfficer(Guild guild) =>
        guild.Members.Find(member => member.Role != GuildMemberRole.MEMBER && m_population.Find(member.PlayerID) is not null);

    private void JoinAndLeave(TimeSlot slot, StableRandom random)
    {
        foreach (var guild in m_guilds.ToList())
        {
            var own = random.For(guild.Row.NameKey);
            if (m_population.Find(guild.Master?.PlayerID) is null)
                JoinPlayer(guild, slot, own);
            else if (Happens(own.For("come"), m_habits.m_movesADay))
                RequestToJoin(guild, slot, own, m_free.FindAll(who => who.IsOnline(slot)));
            else if (Happens(own.For("go"), m_habits.m_movesADay))
                Go(guild, slot, own);
        }
    }

    private void JoinPlayer(Guild guild, TimeSlot slot, StableRandom random)
    {
        var waiting = m_requests.Count(request => request.GuildID == guild.ID && !request.IsInvitation);
        var sinceFounded = (slot.Start.ToUnixMS() - guild.Row.Founded) / (60f * 1000);
        if (waiting >= m_habits.m_mostWaiting)
            return;
        if (sinceFounded > 0 && guild.Members.Count == 1 && waiting == 0 && sinceFounded <= m_habits.m_firstApplicantMinutes)
            RequestToJoin(guild, slot, random, m_free);
        else if (Happens(random.For("come"), m_habits.m_applicantsADay))
            RequestToJoin(guild, slot, random, m_free.FindAll(who => who.IsOnline(slot)));
    }

    private void RequestToJoin(Guild guild, TimeSlot slot, StableRandom random, List<Inhabitant> choices)
    {
        if (choices.Count == 0 || guild.IsFull)
            return;
        var playerID = random.For("who").Pick(choices).PlayerID;
        var hasAsked = m_requests.Exists(request => request.GuildID == guild.ID && request.PlayerID == playerID);
        RunAndReload(() => Rules(slot).Ask(guild, playerID));

        // Where an inhabitant answers, the request would be over before anybody reads about it.
        if (!hasAsked && FindAnsweringOfficer(guild) is null && Rules(slot).RequestsFor(guild).Exists(request => request.PlayerID == playerID))
            GuildMailer.NotifyRequest(m_transaction, guild, playerID);
    }

    private void Go(Guild guild, TimeSlot slot, StableRandom random)
    {
        var leaving = guild.Members.FindAll(member => member.Role == GuildMemberRole.MEMBER && m_population.Find(member.PlayerID)?.IsOnline(slot) == true);
        if (leaving.Count == 0)
            return;
        Rules(slot).Leave(guild, random.For("who").Pick(leaving));
        m_isRead = false;
        Read(slot);
    }

    private void ReplaceMissingMasters(TimeSlot slot)
    {
        var replaced = SeizeTimes(m_transaction).Replaced;
        foreach (var guild in m_guilds.Where(guild => m_population.Find(guild.Master?.PlayerID) is null))
            Rules(slot).ReplaceMissingMaster(guild, replaced);
    }

    /// <summary>Runs an action. If it succeeds, the members are read again, because somebody may have moved.</summary>
    private void RunAndReload(Func<GuildErrorCode> act)
    {
        if (act() == GuildErrorCode.None)
            m_isRead = false;
    }
}
