namespace MORV.Service;

/// <summary>The daily reset of the dungeons' attempts.</summary>
[Polls]
internal sealed class DungeonPolls(Call call)
{
    /// <summary>No dungeon can be entered, so there is never anything to reset.</summary>
    public InventoryModifyingResponseMessage CheckForDungeonDailyAttemptsUpdatesPoll() => call.Changes.Answer;
}
