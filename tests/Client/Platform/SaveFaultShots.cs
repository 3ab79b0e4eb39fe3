namespace MORV.Tests;

/// <summary>A box about the save, over the loading screen of the boot.</summary>
public abstract class SaveFaultShot(SaveFault fault, bool hasCopy = false, string? thenClick = null) : IShot
{
    public void Show(GameRig game)
    {
        LoadingScreen.Show();
        var report = new SaveReport(fault, hasCopy ? ServiceRig.Start : null);
        if (report.IsLost)
            SaveFaultBoxes.OfferChoices(report, _ => { });
        else
            SaveFaultBoxes.Tell(fault, () => { });
        game.App.Run(1);
        if (thenClick is not null)
            UiDriver.Click(thenClick);
        game.App.Run(1);
    }
}

public sealed class SaveNotWritableShot() : SaveFaultShot(SaveFault.FolderNotWritable);

public sealed class SaveAlreadyRunningShot() : SaveFaultShot(SaveFault.AlreadyRunning);

public sealed class SaveOwnerMustChooseShot() : SaveFaultShot(SaveFault.OwnerMustChoose);

public sealed class SaveFromNewerGameShot() : SaveFaultShot(SaveFault.FromNewerGame);

public sealed class SaveNotUnderstoodShot() : SaveFaultShot(SaveFault.NotUnderstood);

public sealed class SaveDamagedShot() : SaveFaultShot(SaveFault.Damaged);

public sealed class SaveDamagedWithCopyShot() : SaveFaultShot(SaveFault.Damaged, hasCopy: true);

public sealed class SaveMissingShot() : SaveFaultShot(SaveFault.Missing);

public sealed class SaveMissingWithCopyShot() : SaveFaultShot(SaveFault.Missing, hasCopy: true);

public sealed class SaveBeginAnewShot() : SaveFaultShot(SaveFault.Missing, thenClick: "MessageBox/cancel");

public sealed class SaveDiskFullShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        game.Arrange(Purchase.Afford(1));
        game.Enter(new HomePhase());
        game.Service.FillDisk();
        PlayerDataManager.Instance.RequestAndApply(Purchase.API, Purchase.CALL, Purchase.Request(), new FailingErrorHandler());
        game.App.Run(2);
    }
}

public sealed class SaveDamagedInPlayShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        SaveFaultBoxes.Tell(SaveFault.Damaged, () => { });
        game.App.Run(1);
    }
}
