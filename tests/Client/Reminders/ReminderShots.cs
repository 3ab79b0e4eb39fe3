namespace MORV.Tests;

internal sealed class RemindersShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        foreach (var reminder in new[] { "AWAY_A", "DOUBLE_CELLARS", "THROWS_A" })
            ReminderUI.Show(new(new LocalizationText($"REMINDER_{reminder}_TITLE").Text, new LocalizationText($"REMINDER_{reminder}_BODY").Text, ""), isPlayerAway: true);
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
