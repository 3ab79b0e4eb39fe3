namespace MORV.Tests;

/// <summary>Reminders keep the text that they were created with, even if the language has changed since.</summary>
internal sealed class RemindersShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        ReminderUI.Show(new("The lamp's still warm", "Nothing was folded while you were out. We checked twice.", ""), isPlayerAway: true);
        ReminderUI.Show(new("The Cellars are open late", "For a few days, each has two more tries a day.", ""), isPlayerAway: true);
        ReminderUI.Show(new("No room for another throw", "Your pocket is full of throws. It has begun to rattle.", ""), isPlayerAway: true);
        game.App.Run(0.6f);
    }
}

internal sealed class PermissionToRemindShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        UIManager.OpenTracked<PNPermissionUI>(MORVPushNotificationManager.Instance!.Settings!.iOSPermissionUI)!.Init(null, null);
        game.App.Run(0.6f);
    }
}
