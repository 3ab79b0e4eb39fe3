using Platform.Login;
using SQLite;

namespace MORV.Service;

/// <summary>The numbers are stored.</summary>
internal enum Relation
{
    /// <summary>Has its twin the other way round.</summary>
    Friend = 1,

    Invited = 2,
    Blocked = 3,
    Recommended = 4,

    /// <summary>Was recommended, and isn't wanted.</summary>
    Ignored = 5,

    /// <summary>A friend with a provider.</summary>
    AccountFriend = 6,
}

/// <summary>What one player is to another. Either may be an inhabitant.</summary>
[Table("relations")]
internal sealed class RelationRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>Who has invited, has blocked, or is recommended the other.</summary>
    [Indexed]
    public string PlayerID { get; set; } = "";

    [Indexed]
    public string OtherID { get; set; } = "";

    public Relation Kind { get; set; }

    /// <summary>Only for <see cref="Relation.AccountFriend"/>.</summary>
    public AuthenProvider Provider { get; set; }

    public DateTime Since { get; set; }
}
