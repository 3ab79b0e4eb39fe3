using SQLite;

namespace MORV.Service;

/// <summary>A real player in one host's tournament. Times are Unix seconds.</summary>
[Table("tournament_places")]
internal sealed class TournamentPlaceRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>The start of the season.</summary>
    public long Season { get; set; }

    /// <summary>0: the season as a whole.</summary>
    public int HostTID { get; set; }

    public long Joined { get; set; }
    public long Trophies { get; set; }

    /// <summary>Nobody goes down before the host closes.</summary>
    public int DivisionTID { get; set; }

    /// <summary>That of the fight under way, for which it was begun.</summary>
    public int AttackSeed { get; set; }

    /// <summary>The place is final, and its rewards wait.</summary>
    public bool IsOver { get; set; }

    /// <summary>The final place, from 0; -1: unranked.</summary>
    public int FinalPlace { get; set; } = -1;

    public bool IsPaid { get; set; }
}

/// <summary>While this row is there, a developer keeps the tournaments closed.</summary>
[Table("tournament_pause")]
internal sealed class TournamentPauseRow
{
    [PrimaryKey]
    public int Row { get; set; }
}

/// <summary>A player's last fights in tournaments.</summary>
[Table("tournament_records")]
internal sealed class TournamentRecordsRow
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    /// <summary>A <see cref="TournamentCombatRecordContainer"/>.</summary>
    public string Records { get; set; } = "";
}

/// <summary>A deleted player is on no board any more.</summary>
internal sealed class TournamentDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM tournament_places WHERE PlayerID = ?", account.PlayerID);
        transaction.Database.Execute("DELETE FROM tournament_records WHERE PlayerID = ?", account.PlayerID);
    }
}
