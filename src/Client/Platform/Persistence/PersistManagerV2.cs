using MORV.Client;

namespace Platform.Persistence;

/// <summary>A persist manager that uses the <see cref="LoginClient"/> to return to the previous profile after a conflict.</summary>
public abstract class PersistManagerV2 : PersistManager
{
    protected override void BackupPreviousIDs() => LoginClient.Instance.PreviousIDs.Backup();

    protected override void ForgetPreviousIDs() => LoginClient.Instance.PreviousIDs.Forget();

    protected override void RestorePreviousIDs() => LoginClient.Instance.PreviousIDs.Restore();

    protected override void RevertToPreviousLogin()
    {
        LoadingOverlay.Push(LoginManager.Instance.GetLoadingScreenID());
        LoginClient.Instance.RevertToPreviousLogin();
    }
}
