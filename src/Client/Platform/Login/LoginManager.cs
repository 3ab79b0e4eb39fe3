using MORV.Client;

namespace Platform.Login;

/// <summary>Leads from the start to a logged-in player with loaded data, and tells the player what keeps them from it.</summary>
public sealed class LoginManager : MonoSingleton<LoginManager>
{
    private const float PULSE_CHECK_CLIENT_VERSION_SECONDS = 600;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("LOGIN");

    /// <summary>Something has ended the game for good, and the player is told.</summary>
    private bool m_isLockedOut;

    /// <summary>From the first good login on.</summary>
    public bool HasLoggedIn { get; private set; }

    protected override void OnCreateInstance()
    {
        ClientVersionCheck.ClientOutOfDateEvent += () => LockOut(LoginResult.LR_CLIENT_OUT_OF_DATE);
        ClientVersionCheck.DataOutOfDateEvent += () => LockOut(LoginResult.LR_DATA_OUT_OF_DATE);
        WWWManager.Instance.DeviceBannedEvent += () => LockOut(LoginResult.LR_BANNED);
        WWWManager.Instance.InvalidTokenEvent += () => LockOut(LoginResult.LR_LOGIN_REQUIRED);
        LoginClient.Instance.OnLogin += OnLoginComplete;
        ServerTimeManager.VerifyCreate();
        StartLogin();
    }

    private static void StartLogin() => LoginClient.Instance.Login(resetCID: LoginIDs.HasResetCID);

    private void OnLoginComplete(LoginDetails details)
    {
        var providers = string.Join(',', details.Providers.Keys.Select(provider => provider.GetDescription()));
        sm_log.Status($"LoginComplete: Result={details.Result} AuthProviders={providers} CID={details.CID} PID={details.PID}");

        // There is no playing without a login: the service holds the player's state, and shows it to nobody else.
        if (details.Result == LoginResult.LR_OK)
            FinalizeLogin();
        else if (FinalMessage(details.Result) is not null)
            LockOut(details.Result);
        else
            MessageBox.NetworkRetryCancel("START_LOGIN_UNSUCCESSFUL", StartLogin, App.Current.Quit);
    }

    private void FinalizeLogin()
    {
        HasLoggedIn = true;
        PersistClient.Instance.Initialize(LoginIDs.PID);
        LogNetworkReactor.Install();
        CancelRoutines();
        StartRoutine(WaitForClient());
    }

    private IEnumerator WaitForClient()
    {
        // Without the service's time, all that is loaded would be judged as of 1970.
        while (!ServerTimeManager.Instance.HasValidTime || UIPatching.IsRunning)
            yield return null;
        SaveDataManager.Instance.LoadAll();

        while (!m_isLockedOut)
        {
            yield return Wait.RealSeconds(PULSE_CHECK_CLIENT_VERSION_SECONDS);
            yield return new ClientVersionCheck().Run();
        }
    }

    private void LockOut(LoginResult reason)
    {
        if (m_isLockedOut)
            return;
        m_isLockedOut = true;
        if (reason == LoginResult.LR_CLIENT_OUT_OF_DATE)
            MessageBox.OK(FinalMessage(reason)!, AssetFactoryPatcher.QuitForUpdate);
        else
            MessageBox.Quit(FinalMessage(reason)!);
    }

    /// <returns>Null: another attempt may go better.</returns>
    private static LocalizationText? FinalMessage(LoginResult result) => result switch
    {
        LoginResult.LR_BANNED or LoginResult.LR_BANNED_COUNTRY => new LocalizationText("START_BANNED"),
        LoginResult.LR_DISABLED_CID or LoginResult.LR_INVALID_CID or LoginResult.LR_DISABLED_PROFILE => new("START_INVALID_ACCOUNT"),
        LoginResult.LR_LOGIN_REQUIRED => new("START_MULTIPLE_LOGIN"),
        LoginResult.LR_CLIENT_OUT_OF_DATE => new("START_CLIENT_OUT_OF_DATE"),
        LoginResult.LR_DATA_OUT_OF_DATE => new("START_DATA_OUT_OF_DATE"),
        _ => null,
    };
}
