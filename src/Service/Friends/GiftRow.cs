using SQLite;

namespace MORV.Service;

/// <summary>One gift on its way: sent, then collected, then delivered. Days are those of UTC, counted from 1970.</summary>
[Table("gifts")]
internal sealed class GiftRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>The receiver's own id for what they get for sending.</summary>
    [Indexed]
    public string SenderID { get; set; } = "";

    [Indexed]
    public string ReceiverID { get; set; } = "";

    public string Name { get; set; } = "";
    public string SKU { get; set; } = "";
    public int Quantity { get; set; }

    public int SentDay { get; set; }

    /// <summary>Null: it waits.</summary>
    public int? CollectedDay { get; set; }

    /// <summary>It has gone into the player's state.</summary>
    public bool IsDelivered { get; set; }

    public bool IsForSending => SenderID == ReceiverID;

    public SocialGift ToGift() => new(Name, SKU, Quantity);
}
