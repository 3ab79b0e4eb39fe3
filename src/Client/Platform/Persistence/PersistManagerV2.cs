using MORV.Client;

namespace Platform.Persistence;

/// <summary>A persist manager whose way back from a conflict leads through the <see cref="LoginClient"/>.</summary>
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
