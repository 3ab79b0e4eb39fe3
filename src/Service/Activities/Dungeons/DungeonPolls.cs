namespace MORV.Service;

/// <summary>The daily reset of the dungeons' attempts.</summary>
[Polls]
internal sealed class DungeonPolls(Call call)
{
    public InventoryModifyingResponseMessage CheckForDungeonDailyAttemptsUpdatesPoll()
    {
        new DungeonAttempts(call.Changes).Renew();
        return new();
    }
}
