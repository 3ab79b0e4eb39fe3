namespace MORV.Shared;

// Prepares the dungeons' attempts, including those of groups that are new in the content.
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
