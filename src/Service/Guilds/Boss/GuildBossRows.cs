using SQLite;

namespace MORV.Service;

/// <summary>The current week of a guild's boss. Times are Unix seconds.</summary>
[Table("guild_boss_weeks")]
internal sealed class GuildBossWeekRow
{
    [PrimaryKey]
    public string GuildID { get; set; } = "";

    /// <summary>Counted from 1.</summary>
    public int Week { get; set; } = 1;

    public long Started { get; set; }
    public long Ends { get; set; }

    /// <summary>When the previous week ended, if its winners aren't paid yet because late fights still count. 0 if everything is paid.</summary>
    public long Unpaid { get; set; }
}

/// <summary>A real player's best fight against their guild's boss in one week.</summary>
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

    /// <summary>The damage done in the player's best fight.</summary>
    public long Score { get; set; }

    /// <summary>The <see cref="CombatTeam"/> of that fight.</summary>
    public string? Team { get; set; }

    // Lists of SKUAmount: the rewards of the player's best victory. Null if the boss hasn't been knocked down yet.
    public string? VictoryRewards { get; set; }
    public string? BonusRewards { get; set; }
}

/// <summary>The latest fight against a guild's boss that a player has entered and not reported yet.</summary>
[Table("guild_boss_fights")]
internal sealed class GuildBossFightRow
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    public string GuildID { get; set; } = "";
    public int Week { get; set; }
    public int EncounterTID { get; set; }
    public int Seed { get; set; }

    /// <summary>Whether it is a practice fight, which is free.</summary>
    public bool IsPractice { get; set; }
}

/// <summary>Deletes a player's scores together with the player.</summary>
internal sealed class GuildBossDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM guild_boss_scores WHERE PlayerID = ?", account.PlayerID);
        transaction.Database.Execute("DELETE FROM guild_boss_fights WHERE PlayerID = ?", account.PlayerID);
    }
}
