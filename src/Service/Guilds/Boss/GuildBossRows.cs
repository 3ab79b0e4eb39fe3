using SQLite;

namespace MORV.Service;

/// <summary>The week that a guild's boss is in. Times are Unix seconds.</summary>
[Table("guild_boss_weeks")]
internal sealed class GuildBossWeekRow
{
    [PrimaryKey]
    public string GuildID { get; set; } = "";

    /// <summary>Counted from 1.</summary>
    public int Week { get; set; } = 1;

    public long Started { get; set; }
    public long Ends { get; set; }

    /// <summary>When the week before it ended, while its winner isn't found yet: a fight that began in it may still count. 0: all is paid.</summary>
    public long Unpaid { get; set; }
}

/// <summary>What a real player has done to their guild's boss in one week.</summary>
[Table("guild_boss_scores")]
internal sealed class GuildBossScoreRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string GuildID { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    public int Week { get; set; }
    public int EncounterTID { get; set; }

    /// <summary>The damage of their best fight.</summary>
    public long Score { get; set; }

    /// <summary>A <see cref="CombatTeam"/>: who has fought it.</summary>
    public string? Team { get; set; }

    // Lists of SKUAmount: what their best victory has brought. Null: the boss hasn't gone down yet.
    public string? VictoryRewards { get; set; }
    public string? BonusRewards { get; set; }
}

/// <summary>The fight against a guild's boss that a player has entered last and not reported yet.</summary>
[Table("guild_boss_fights")]
internal sealed class GuildBossFightRow
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    public string GuildID { get; set; } = "";
    public int Week { get; set; }
    public int EncounterTID { get; set; }
    public int Seed { get; set; }

    /// <summary>It has cost nothing.</summary>
    public bool IsPractice { get; set; }
}

/// <summary>With the player their scores go.</summary>
internal sealed class GuildBossDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM guild_boss_scores WHERE PlayerID = ?", account.PlayerID);
        transaction.Database.Execute("DELETE FROM guild_boss_fights WHERE PlayerID = ?", account.PlayerID);
    }
}
