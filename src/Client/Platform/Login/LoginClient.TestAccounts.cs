using MORV.Client;

namespace Platform.Login;

// Lets developers play with test accounts for a while.
public sealed partial class LoginClient
{
    private const float SECONDS_TO_SETTLE = 1;

    /// <summary>
    /// The ids of the device's owner while test accounts are in use. They are stored until the owner is back, because the game may be
    /// killed meanwhile.
    /// </summary>
    private readonly PreviousLoginIDs m_owner = new("OwnerLoginIDs");

    private bool m_isChangingPlayer;

    /// <summary>Whether a player is logged in and their data is loaded.</summary>
    private bool IsSettled => !m_isChangingPlayer && !ClientSocial.AuthenticationProcess.Active && PersistManager.Instance.IsReady
        && Social.LocalUser?.PlayerHandle is not null && !(GameManager.HasInstance && GameManager.Instance.IsReloading);

    /// <summary>Creates a new account and logs in to it. The routine ends when the player's data is loaded, or when the login has failed.</summary>
    /// <remarks>The caller must run <see cref="ReturnToOwner"/> at the end.</remarks>
    public IEnumerator GenerateCID()
    {
        if (!m_owner.PrefsExist)
            m_owner.Update(LoginIDs.CID, LoginIDs.PID, LoginIDs.SupportID, PreviousAuthenProviders);
        m_owner.Backup();
        yield return ChangePlayer(() => Logoff(resetCID: true));
    }

    /// <summary>Logs in again as the player who was logged in before the first test account.</summary>
    public IEnumerator ReturnToOwner()
    {
        if (LoadOwner())
            yield return ChangePlayer(() => RevertTo(m_owner));
    }

    /// <summary>Called before the first login, so that it returns to the owner if the game ended while a test account was in use.</summary>
    /// <returns>False if no test account was in use.</returns>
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

    /// <summary>
    /// Switches to another player. If this routine is cancelled and started again, the new one first waits until the login has finished.
    /// </summary>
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
