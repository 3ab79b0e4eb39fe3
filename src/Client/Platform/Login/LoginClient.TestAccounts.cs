using MORV.Client;

namespace Platform.Login;

// Lets a developer be somebody else for a while.
public sealed partial class LoginClient
{
    private const float SECONDS_TO_SETTLE = 1;

    /// <summary>Whose device it is, while test accounts play on it. Kept until they are back: the game may be killed meanwhile.</summary>
    private readonly PreviousLoginIDs m_owner = new("OwnerLoginIDs");

    private bool m_isChangingPlayer;

    /// <summary>Somebody is logged in, and their data is there.</summary>
    private bool IsSettled => !m_isChangingPlayer && !ClientSocial.AuthenticationProcess.Active && PersistManager.Instance.IsReady
        && Social.LocalUser?.PlayerHandle is not null && !(GameManager.HasInstance && GameManager.Instance.IsReloading);

    /// <summary>Makes a new account and logs in to it. It ends when that player's data is there, or when the login has failed.</summary>
    /// <remarks>In the end somebody must run <see cref="ReturnToOwner"/>.</remarks>
    public IEnumerator GenerateCID()
    {
        if (!m_owner.PrefsExist)
            m_owner.Update(LoginIDs.CID, LoginIDs.PID, LoginIDs.SupportID, PreviousAuthenProviders);
        m_owner.Backup();
        yield return ChangePlayer(() => Logoff(resetCID: true));
    }

    /// <summary>Logs in again as the player who was here before the first test account.</summary>
    public IEnumerator ReturnToOwner()
    {
        if (LoadOwner())
            yield return ChangePlayer(() => RevertTo(m_owner));
    }

    /// <summary>For the first login: it leads back to the owner if the game was ended as a test account.</summary>
    /// <returns>False: it wasn't.</returns>
    internal bool RestoreOwnerIDs()
    {
        var isAway = LoadOwner();
        if (isAway)
            RestoreIDs(m_owner);
        return isAway;
    }

    private bool LoadOwner()
    {
        if (!m_owner.PrefsExist)
            return false;
        m_owner.Load();
        m_owner.Retrieve(out var cid, out _, out _);
        if (LoginIDs.IsValidCID(cid))
            return true;
        m_owner.Forget();
        return false;
    }

    private void ForgetOwnerOnceBack()
    {
        m_owner.Retrieve(out var cid, out _, out _);
        if (LoginIDs.CID == cid)
            m_owner.Forget();
    }

    /// <summary>It may be broken off, and another begun at once: that one waits until the login is over.</summary>
    private IEnumerator ChangePlayer(Action logIn)
    {
        yield return Wait.Until(() => IsSettled);
        m_isChangingPlayer = true;
        OnLogin += OnEnded;
        LoginManager.GiveUpLocalData(logIn);
        yield return Wait.Until(() => IsSettled);
        yield return Wait.RealSeconds(SECONDS_TO_SETTLE);

        void OnEnded(LoginDetails details)
        {
            m_isChangingPlayer = false;
            OnLogin -= OnEnded;
        }
    }
}
