namespace MORV.Service;

/// <summary>Delivers collected gifts. As one of the game's own calls it grants each gift exactly once, even if a response is lost.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class GiftCalls(Call call)
{
    public InventoryModifyingResponseMessage DeliverSocialGifts()
    {
        foreach (var row in Gifts.Undelivered(call.Database, call.PlayerID))
        {
            row.ToGift().Collect(call.Changes, row.IsForSending ? SocialGift.COLLECT_REASON_SEND : SocialGift.COLLECT_REASON_RECEIVE);
            row.IsDelivered = true;
            call.Database.Update(row);
        }
        return new();
    }
}
