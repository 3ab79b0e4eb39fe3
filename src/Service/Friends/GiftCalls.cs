namespace MORV.Service;

/// <summary>The last step of a gift. It is a call of the game, so that it is granted once and told for certain.</summary>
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
