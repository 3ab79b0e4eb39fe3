using Platform.Guilds;

namespace MORV.Service;

/// <summary>The guilds that are there when a world begins.</summary>
internal sealed class GuildGenerator(Transaction transaction, GuildWorldSettings settings)
{
    public void Generate()
    {
        var (population, luck) = (transaction.World.Population, transaction.World.Population.Random.For("guilds"));
        var members = settings.m_guilds.Sum(guild => guild.m_members);
        var joining = new Queue<Inhabitant>(luck.Shuffle(population.All).Take(members).OrderBy(inhabitant => inhabitant.Strength));
        foreach (var (number, seed) in settings.m_guilds.Index())
            Generate(seed, [.. Enumerable.Range(0, Math.Min(seed.m_members, joining.Count)).Select(_ => joining.Dequeue())], luck.For(number));
    }

    private void Generate(GuildWorldSettings.Seed seed, List<Inhabitant> members, StableRandom luck)
    {
        if (members.Count == 0)
            return;
        var book = transaction.Guilds;
        var now = transaction.UtcNow;
        var guild = book.Add(new()
        {
            GuildID = $"{luck.NewGuid()}",
            Name = FreeName(seed.m_name),
            Description = seed.m_description,
            MotD = seed.m_messageOfTheDay,
            BannerTID = seed.m_bannerTID,
            Recruiting = seed.m_recruiting,
            Founded = now.ToUnixMS(),
            LastActivity = now.ToUnixMS(),
        });
        guild.Data.NextActivityPointReset = book.Settings.m_activityPointResetSchedule.GetNextStartTime(now);
        guild.Data.SetProgress(new() { m_level = seed.m_level, m_xp = book.Levels?.GetCostForIndexOrLast(seed.m_level)?.m_xpRequired ?? 0 });

        // The diligent lead.
        foreach (var (place, member) in members.OrderByDescending(member => member.Diligence).Index())
        {
            var role = place == 0 ? GuildMemberRole.MASTER : place <= settings.m_officersInEach ? GuildMemberRole.OFFICER : GuildMemberRole.MEMBER;
            var joined = now.AddDays(-20 - luck.For(member.Number).Below(200)).ToUnixMS();
            transaction.Database.Insert(new GuildStayRow { GuildID = guild.ID, PlayerID = member.PlayerID, Role = role, Joined = joined });
            var done = ChoresThisWeek(member, luck.For("done"));
            guild.Data.AddContribution(member.PlayerID, done);
            guild.Data.MakeActivityPoints(book.Levels, done).Apply(guild.Data);
        }
    }

    /// <summary>They have met before: what they would have done since the week began, had somebody looked.</summary>
    private int ChoresThisWeek(Inhabitant member, StableRandom luck)
    {
        var now = transaction.UtcNow;
        var first = TimeSlot.At(transaction.Guilds.Settings.m_activityPointResetSchedule.GetStartTime(now));
        return Enumerable.Range(0, settings.m_choresADay).Sum(chore => member.DailyChoreTimes(luck.For(chore), first, TimeSlot.At(now)).Count());
    }

    /// <summary>If a real player has had the name first, a number follows it.</summary>
    private string FreeName(string name)
    {
        var free = name;
        for (var number = 2; transaction.Database.FindWithQuery<GuildRow>("SELECT * FROM guilds WHERE NameKey = ?", Handles.KeyOf(free)) is not null; number++)
            free = $"{name} {number}";
        return free;
    }
}
