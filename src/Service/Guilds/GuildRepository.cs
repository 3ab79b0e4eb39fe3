using SQLite;

namespace MORV.Service;

/// <summary>The guilds that a transaction uses. Changes to them are saved at the end of the transaction.</summary>
internal sealed class GuildRepository(Transaction transaction)
{
    private readonly Dictionary<string, Guild> m_open = [];

    public Transaction Transaction => transaction;
    public SQLiteConnection Database => transaction.Database;
    public GuildSettings Settings { get; } = transaction.Catalogue.Loader.Require<GuildSettings>(MORVConsts.GUILD_SETTINGS_TID);
    public GuildProgressionCostTemplate? Levels => Settings.GetGuildProgression(transaction.Catalogue.Loader);

    /// <summary>The oldest first.</summary>
    public List<Guild> All => Database.Query<GuildRow>("SELECT * FROM guilds ORDER BY Founded, GuildID").ConvertAll(Open);

    public Guild? Find(string? guildID) => m_open.TryGetValue(guildID ?? "", out var open) ? open
        : Database.Find<GuildRow>(guildID ?? "") is { } row ? Open(row)
        : null;

    /// <returns>Null if the player isn't in a guild.</returns>
    public Guild? Of(string playerID) => LastStayOf(playerID) is { Left: 0 } stay ? Find(stay.GuildID) : null;

    public GuildStayRow? LastStayOf(string playerID)
    {
        var stay = Database.FindWithQuery<GuildStayRow>("SELECT * FROM guild_stays WHERE PlayerID = ? ORDER BY Row DESC LIMIT 1", playerID);
        if (stay is null || stay.Joined <= transaction.UtcNow.ToUnixMS())
            return stay;
        stay.Joined = ClockBounds.ClampPast(stay.Joined, transaction.UtcNow.ToUnixMS());
        Database.Update(stay);
        return stay;
    }

    /// <summary>Returns when a player last joined a guild, or asked to join one that hasn't answered yet.</summary>
    /// <returns>In Unix milliseconds; 0 if never.</returns>
    public long LastMoveOf(string playerID) => Math.Max(LastStayOf(playerID)?.Joined ?? 0, Database.ExecuteScalar<long>(
        "SELECT IFNULL(MAX(Since), 0) FROM guild_requests WHERE PlayerID = ? AND IsInvitation = 0", playerID));

    public Guild Add(GuildRow row)
    {
        Database.Insert(row);
        return Open(row);
    }

    /// <summary>Saves a change that everybody can see. All other changes are saved automatically.</summary>
    public void Update(Guild guild)
    {
        guild.Row.PublicVersion++;
        Database.Update(guild.Row);
    }

    public void Remove(Guild guild)
    {
        m_open.Remove(guild.ID);
        Database.Delete(guild.Row);
        Database.Execute("DELETE FROM guild_requests WHERE GuildID = ?", guild.ID);
        Database.Execute("DELETE FROM ziggurats WHERE GuildID = ?", guild.ID);
        Database.Execute("DELETE FROM guild_boss_weeks WHERE GuildID = ?", guild.ID);
    }

    /// <summary>Connects a player's session to their guild, so that what the player does counts for it.</summary>
    public void ConnectSession(GameSession session)
    {
        SetGuild(session);
        session.OnGuildUpdated += () => Find(session.Identity.GuildID)?.OnHelped(session.Identity.PlayerHandleID, transaction.UtcNow);
        session.OnGuildGift += amount => GuildMailer.SendShares(transaction, session.Identity.PlayerHandleID, amount);
    }

    /// <summary>Tells a session which guild its player belongs to.</summary>
    public void SetGuild(GameSession session)
    {
        var identity = session.Identity;
        var stay = LastStayOf(session.Identity.PlayerHandleID);
        var guild = stay is { Left: 0 } ? Find(stay.GuildID) : null;
        identity.GuildID = guild?.ID ?? "";
        identity.PrivateGuildData = guild?.Data;
        identity.Guild = guild is null ? null : new() { GuildID = guild.ID, Name = guild.Row.Name, BannerImageUrl = guild.BannerUrl };
        identity.SetZigguratLoader(() => guild?.Ziggurat.Data is { m_activityData: not null } data ? data : null);
        identity.LastJoinGuildTime = (stay?.Joined ?? 0) / 1000;
    }

    /// <summary>Saves all changes. Can be called several times.</summary>
    public void Store()
    {
        foreach (var guild in m_open.Values)
        {
            guild.StoreEvents();
            var data = SerializerBridge.ToJson(guild.Data);
            if (data == guild.Row.PrivateData)
                continue;
            guild.Row.PrivateData = data;
            guild.Row.PrivateVersion++;
            guild.Row.PublicVersion += guild.TakeNewLevel() ? 1 : 0;
            Database.Update(guild.Row);
        }
    }

    private Guild Open(GuildRow row)
    {
        if (!m_open.TryGetValue(row.GuildID, out var guild))
            m_open[row.GuildID] = guild = new(this, row);
        return guild;
    }
}
