using Platform.Guilds;

namespace MORV.Client;

/// <summary>The hub's button for the guilds. It is locked until guilds are available.</summary>
public sealed class GuildHomeButton : LockableHomeButton
{
    public override LockState GetLockState() =>
        base.GetLockState() == LockState.Unlocked && !HomeUI.ForceUnlockHomeButtons && !Session.GuildSettings.GuildsUnlocked(Session)
            ? LockState.Locked
            : base.GetLockState();

    public override void ShowMessageBox() => MessageBox.OK(Session.LocSettings.GuildsLockedText);
}

/// <summary>The hub's button for the guild chat. It is only shown to players who are in a guild.</summary>
public sealed class GuildChatHomeButton : LockableHomeButton
{
    public override void Refresh()
    {
        base.Refresh();
        Owner.IsActive &= GuildManager.Instance.LocalGuildInfo is not null;
    }
}
