using Platform.Guilds;

namespace MORV.Service;

/// <summary>All guilds as they live on: chores are done, weeks end, members come and go, and whoever knocks is answered.</summary>
/// <remarks>They are played as one thing, since an inhabitant can be in one of them only.</remarks>
internal sealed class GuildSimulation : ISimulation
{
    private const string KEY = "guilds";

    private readonly Transaction m_transaction;
    private readonly Population m_population;
    private readonly GuildWorldSettings m_habits;
    private readonly ZigguratSimulation m_party;

    private List<Guild> m_guilds = [];
    private List<(Guild Guild, Inhabitant Who)> m_workers = [];
    private List<Inhabitant> m_free = [];

    /// <summary>The guilds in which there are players, with the others in them.</summary>
    private List<(Guild Guild, List<Inhabitant> Members)> m_climbers = [];
    private List<GuildRequestRow> m_requests = [];
    private bool m_isRead;

    private GuildSimulation(Transaction transaction)
    {
        (m_transaction, m_population) = (transaction, transaction.World.Population);
        m_habits = transaction.Catalogue.Loader.Require<GuildWorldSettings>(tid.Of(GuildWorldSettings.PATH));
        m_party = new(transaction.Guilds, m_population, m_habits);
    }

    public string Key => KEY;

    private GuildRepository Repository => m_transaction.Guilds;

    /// <summary>The one way to the guilds: as they are now.</summary>
    public static GuildRepository BringUpToDate(Transaction transaction)
    {
        var town = new GuildSimulation(transaction);
        if (transaction.Database.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM guild_stays)") == 0)
            new GuildGenerator(transaction, town.m_habits).Generate();
        transaction.World.BringUpToDate(town);
        return transaction.Guilds;
    }

    /// <summary>How long a master must have been away.</summary>
    public static (TimeSpan Inactive, TimeSpan Replaced) SeizeTimes(Transaction transaction)
    {
        var habits = transaction.Catalogue.Loader.Require<GuildWorldSettings>(tid.Of(GuildWorldSettings.PATH));
        return transaction.Database.Find<SeizeTimesRow>(0) is { } row
            ? (TimeSpan.FromSeconds(row.InactiveSeconds), TimeSpan.FromSeconds(row.ReplacedSeconds))
            : (TimeSpan.FromDays(habits.m_daysUntilSeizable), TimeSpan.FromDays(habits.m_daysUntilReplaced));
    }

    public void Play(TimeSlot slot, StableRandom luck)
    {
        if (!m_isRead)
            Read(slot);
        EndWeeks(slot);
        DoChores(slot, luck.For("chore"));
        PlayZiggurats(slot, luck.For("ziggurat"));
        AnswerRequests(slot);
        JoinAndLeave(slot, luck.For("move").For(slot.Number));
        if (slot.Number % TimeSlot.PER_DAY == 0)
            ReplaceMissingMasters(slot);
    }

    private static bool Happens(StableRandom luck, float timesADay) => luck.Below(1_000_000) < timesADay * 1_000_000 / TimeSlot.PER_DAY;

    private GuildRules Rules(TimeSlot slot) => new(m_transaction, slot.Start);

    private void Read(TimeSlot slot)
    {
        m_isRead = true;
        m_guilds = Repository.All;
        var latest = slot.Start + Repository.Settings.m_activityPointResetSchedule.StartInterval;
        foreach (var guild in m_guilds)
            guild.Data.NextActivityPointReset = ClockBounds.Stamp(guild.Data.NextActivityPointReset, latest);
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
            guild.Data.NextActivityPointReset = Repository.Settings.m_activityPointResetSchedule.GetNextStartTime(slot.Start);
        }

        // Players get their letter even if nobody looks at the boss again.
        foreach (var (guild, _) in m_climbers)
            GuildBoss.BringUpToDate(m_transaction, guild);
    }

    private void DoChores(TimeSlot slot, StableRandom luck)
    {
        foreach (var (guild, who) in m_workers)
        {
            for (var chore = 0; chore < m_habits.m_choresADay; chore++)
            {
                if (who.DoesDailyChore(luck.For(chore), slot))
                    guild.Help(who.PlayerID, m_habits.m_choreRewards, slot.Start);
            }
        }
    }

    private void PlayZiggurats(TimeSlot slot, StableRandom luck)
    {
        foreach (var (guild, members) in m_climbers)
            m_party.Play(guild, members, slot, luck.For(guild.ID));
    }

    /// <summary>Officers of the inhabitants let everybody in for whom there is room. Invited inhabitants come.</summary>
    private void AnswerRequests(TimeSlot slot)
    {
        foreach (var request in m_requests.FindAll(request => request.Since < slot.Start.ToUnixMS()))
        {
            if (Repository.Find(request.GuildID) is not { } guild)
                continue;
            var action = guild.IsFull ? GuildMembershipAction.REJECT : GuildMembershipAction.ACCEPT;
            if (request.IsInvitation && m_population.Find(request.PlayerID) is not null)
                RunAndReload(() => Rules(slot).AnswerInvitation(guild, request.PlayerID, action));
            else if (!request.IsInvitation && guild.Members.Find(IsOfficerHere) is { } officer)
                RunAndReload(() => Rules(slot).AnswerRequest(guild, officer.PlayerID, request.PlayerID, action));
        }

        bool IsOfficerHere(GuildStayRow member) => member.Role != GuildMemberRole.MEMBER && m_population.Find(member.PlayerID) is not null;
    }

    private void JoinAndLeave(TimeSlot slot, StableRandom luck)
    {
        foreach (var guild in m_guilds.ToList())
        {
            var own = luck.For(guild.Row.NameKey);
            if (m_population.Find(guild.Master?.PlayerID) is null)
                JoinPlayer(guild, slot, own);
            else if (Happens(own.For("come"), m_habits.m_movesADay))
                RequestToJoin(guild, slot, own, m_free.FindAll(who => who.IsOnline(slot)));
            else if (Happens(own.For("go"), m_habits.m_movesADay))
                Go(guild, slot, own);
        }
    }

    private void JoinPlayer(Guild guild, TimeSlot slot, StableRandom luck)
    {
        var waiting = m_requests.Count(request => request.GuildID == guild.ID && !request.IsInvitation);
        var sinceFounded = (slot.Start.ToUnixMS() - guild.Row.Founded) / (60f * 1000);
        if (waiting >= m_habits.m_mostWaiting)
            return;
        if (sinceFounded > 0 && guild.Members.Count == 1 && waiting == 0 && sinceFounded <= m_habits.m_firstApplicantMinutes)
            RequestToJoin(guild, slot, luck, m_free);
        else if (Happens(luck.For("come"), m_habits.m_applicantsADay))
            RequestToJoin(guild, slot, luck, m_free.FindAll(who => who.IsOnline(slot)));
    }

    private void RequestToJoin(Guild guild, TimeSlot slot, StableRandom luck, List<Inhabitant> choices)
    {
        if (choices.Count > 0 && !guild.IsFull)
            RunAndReload(() => Rules(slot).Ask(guild, luck.For("who").Pick(choices).PlayerID));
    }

    private void Go(Guild guild, TimeSlot slot, StableRandom luck)
    {
        var leaving = guild.Members.FindAll(member => member.Role == GuildMemberRole.MEMBER && m_population.Find(member.PlayerID)?.IsOnline(slot) == true);
        if (leaving.Count == 0)
            return;
        Rules(slot).Leave(guild, luck.For("who").Pick(leaving));
        m_isRead = false;
        Read(slot);
    }

    private void ReplaceMissingMasters(TimeSlot slot)
    {
        var replaced = SeizeTimes(m_transaction).Replaced;
        foreach (var guild in m_guilds.Where(guild => m_population.Find(guild.Master?.PlayerID) is null))
            Rules(slot).ReplaceMissingMaster(guild, replaced);
    }

    /// <summary>Somebody may be elsewhere afterwards.</summary>
    private void RunAndReload(Func<GuildErrorCode> act)
    {
        if (act() == GuildErrorCode.None)
            m_isRead = false;
    }
}
