using Platform.Guilds;

namespace MORV.Service;

/// <summary>Creates the guilds that exist when a world begins.</summary>
internal sealed class GuildGenerator(Transaction transaction, GuildWorldSettings settings)
{
    public void Generate()
    {
        var population = transaction.World.Population;
        var random = transaction.World.Population.Random.For("guilds");
        var members = settings.m_guilds.Sum(guild => guild.m_members);
        var joining = new Queue<Inhabitant>(random.Shuffle(population.All).Take(members).OrderBy(inhabitant => inhabitant.Strength));
        foreach (var (number, seed) in settings.m_guilds.Index())
            Generate(seed, [.. Enumerable.Range(0, Math.Min(seed.m_members, joining.Count)).Select(_ => joining.Dequeue())], random.For(number));
    }

    private void Generate(GuildWorldSettings.Seed seed, List<Inhabitant> members, StableRandom random)
    {
        if (members.Count == 0)
            return;
        var repository = transaction.Guilds;
        var now = transaction.UtcNow;
        var guild = repository.Add(new()
        {
            GuildID = $"{random.NewGuid()}",
            Name = FreeName(seed.m_name),
            Description = seed.m_description,
            MotD = seed.m_messageOfTheDay,
            BannerTID = seed.m_bannerTID,
            Recruiting = seed.m_recruiting,
            Founded = now.ToUnixMS(),
            LastActivity = now.ToUnixMS(),
        });
        guild.Data.NextActivityPointReset = repository.Settings.ActivityPointResetSchedule.GetNextStartTime(now);
        guild.Data.SetProgress(new() { m_level = seed.m_level, m_xp = repository.Levels?.GetCostForIndexOrLast(seed.m_level)?.m_xpRequired ?? 0 });

        // The most diligent members become the leaders.
        foreach (var (place, member) in members.OrderByDescending(member => member.Diligence).Index())
        {
            var role = place == 0 ? GuildMemberRole.MASTER : place <= settings.m_officersInEach ? GuildMemberRole.OFFICER : GuildMemberRole.MEMBER;
            var joined = now.AddDays(-20 - random.For(member.Number).Below(200)).ToUnixMS();
            transaction.Database.Insert(new GuildStayRow { GuildID = guild.ID, PlayerID = member.PlayerID, Role = role, Joined = joined });
            var done = ChoresThisWeek(member, random.For("done"));
            guild.Data.AddContribution(member.PlayerID, done);
            guild.Data.MakeActivityPoints(repository.Levels, done).Apply(guild.Data);
        }
    }

    /// <summary>Returns how many chores a member has done this week, as if the guild had already existed when it began.</summary>
    private int ChoresThisWeek(Inhabitant member, StableRandom random)
    {
        var now = transaction.UtcNow;
        var first = TimeSlot.At(transaction.Guilds.Settings.ActivityPointResetSchedule.GetStartTime(now));
        return Enumerable.Range(0, settings.m_choresADay).Sum(chore => member.DailyChoreTimes(random.For(chore), first, TimeSlot.At(now)).Count());
    }

    /// <summary>Returns the name, with a number appended if a player's guild already has it.</summary>
    private string FreeName(string name)
    {
        var free = name;
        for (var number = 2; transaction.Database.FindWithQuery<GuildRow>("SELECT * FROM guilds WHERE NameKey = ?", Handles.KeyOf(free)) is not null; number++)
            free = $"{name} {number}";
        return free;
    }
}
