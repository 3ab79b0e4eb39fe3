using Platform.Login;
using SQLite;

namespace MORV.Service;

/// <summary>The numbers are stored in the database, so they must not change.</summary>
internal enum Relation
{
    /// <summary>Stored twice, once for each player.</summary>
    Friend = 1,

    Invited = 2,
    Blocked = 3,
    Recommended = 4,

    /// <summary>Was recommended, but the player has removed the recommendation.</summary>
    Ignored = 5,

    /// <summary>A friend that the player has at a login provider.</summary>
    AccountFriend = 6,
}

/// <summary>The relation of one player to another. Either of them can be an inhabitant.</summary>
[Table("relations")]
internal sealed class RelationRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>The player who has invited or blocked the other, or to whom the other is recommended.</summary>
    [Indexed]
    public string PlayerID { get; set; } = "";

    [Indexed]
    public string OtherID { get; set; } = "";

    public Relation Kind { get; set; }

    /// <summary>Only for <see cref="Relation.AccountFriend"/>.</summary>
    public AuthenProvider Provider { get; set; }

    public DateTime Since { get; set; }
}
