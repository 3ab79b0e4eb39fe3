using SQLite;

namespace MORV.Service;

/// <summary>A real player's place in one host's tournament. Times are Unix seconds.</summary>
[Table("tournament_places")]
internal sealed class TournamentPlaceRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>When the season started.</summary>
    public long Season { get; set; }

    /// <summary>0 for the place in the season as a whole.</summary>
    public int HostTID { get; set; }

    public long Joined { get; set; }
    public long Trophies { get; set; }

    /// <summary>The player's division. It never drops while the host is open.</summary>
    public int DivisionTID { get; set; }

    /// <summary>The seed that was issued for the fight in progress.</summary>
    public int AttackSeed { get; set; }

    /// <summary>Whether the place is final, so that its rewards can be collected.</summary>
    public bool IsOver { get; set; }

    /// <summary>The final place, counted from 0; -1 if unranked.</summary>
    public int FinalPlace { get; set; } = -1;

    public bool IsPaid { get; set; }
}

/// <summary>Exists while a developer keeps the tournaments closed.</summary>
[Table("tournament_pause")]
internal sealed class TournamentPauseRow
{
    [PrimaryKey]
    public int Row { get; set; }
}

/// <summary>The records of a player's latest tournament fights.</summary>
[Table("tournament_records")]
internal sealed class TournamentRecordsRow
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    /// <summary>A serialized <see cref="TournamentCombatRecordContainer"/>.</summary>
    public string Records { get; set; } = "";
}

/// <summary>Removes a deleted player from all leaderboards.</summary>
internal sealed class TournamentDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM tournament_places WHERE PlayerID = ?", account.PlayerID);
        transaction.Database.Execute("DELETE FROM tournament_records WHERE PlayerID = ?", account.PlayerID);
    }
}
