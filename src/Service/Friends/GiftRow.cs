using SQLite;

namespace MORV.Service;

/// <summary>A gift, which is sent, then collected, then delivered. Days are counted from 1970, in UTC.</summary>
[Table("gifts")]
internal sealed class GiftRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>For a reward that players get for sending gifts, this is the receiver's own id.</summary>
    [Indexed]
    public string SenderID { get; set; } = "";

    [Indexed]
    public string ReceiverID { get; set; } = "";

    public string Name { get; set; } = "";
    public string SKU { get; set; } = "";
    public int Quantity { get; set; }

    public int SentDay { get; set; }

    /// <summary>Null if it hasn't been collected yet.</summary>
    public int? CollectedDay { get; set; }

    /// <summary>Whether it was added to the player's state.</summary>
    public bool IsDelivered { get; set; }

    public bool IsForSending => SenderID == ReceiverID;

    public SocialGift ToGift() => new(Name, SKU, Quantity);
}
