namespace MORV.Shared;

// The dungeons' attempts, also of groups that the content has gained.
public sealed partial class PlayerSetUp
{
    [Step]
    private void PrepareDungeons()
    {
        var attempts = new DungeonAttempts(Changes);
        attempts.AddMissingGroups();
        attempts.RefundUnfinished();
        attempts.Renew();
    }
}
