using MORV.Client;

namespace Platform.Login;

// Checks regularly whether the game has become too old for the service.
public abstract partial class LoginManager
{
    /// <summary>The interval in seconds. If it isn't positive, the version is never checked.</summary>
    [FromLayout] private readonly float m_pulseCheckClientVersionInterval = 600;

    private readonly HashSet<int> m_versionCriticalSections = [];
    private TimerAbsolute? m_clientVersionCheckTimer;

    /// <summary>Whether the player has been told that the game is out of date.</summary>
    public bool IsClientOutOfDate { get; private set; }

    /// <summary>Whether the game has turned out to be out of date. The player is told as soon as no critical section is left.</summary>
    public bool IsClientOutOfDatePending { get; private set; }

    public bool IsDataOutOfDate { get; private set; }

    public bool PausePeriodicVersionChecks { get; set; }

    public void EnterVersionCriticalSection(int id) => m_versionCriticalSections.Add(id);

    public void ExitVersionCriticalSection(int id)
    {
        m_versionCriticalSections.Remove(id);
        VerifyClientVersion();
    }

    public void VerifyClientVersion()
    {
        if (!IsClientOutOfDatePending || IsClientOutOfDate || m_versionCriticalSections.Count > 0)
            return;
        IsClientOutOfDate = true;
        ShowClientOutOfDate();
        LogoutAutomatic(usePreviousIDs: false, LoginResult.LR_CLIENT_OUT_OF_DATE);
    }

    protected virtual void ShowClientOutOfDate() => MessageBox.OK(MessageOutOfDateClient, AssetFactoryPatcher.QuitForUpdate);

    protected virtual void ShowDataOutOfDate() => MessageBox.Quit(MessageOutOfDateData);

    protected override void OnAppPause(bool paused)
    {
        if (!paused)
            m_clientVersionCheckTimer?.Invalidate();
    }

    private void OnReachabilityStatusChanged(ReachabilityStatus status)
    {
        if (status is ReachabilityStatus.WiFi_Full or ReachabilityStatus.Mobile_Full)
            m_clientVersionCheckTimer?.Invalidate();
    }

    private IEnumerator PulseCheckClientVersion()
    {
        if (m_pulseCheckClientVersionInterval <= 0)
            throw new InvalidOperationException("PulseCheckClientVersion requires a positive interval");
        if (m_clientVersionCheckTimer is not null)
            throw new InvalidOperationException("Attempt to PulseCheckClientVersion when already started");

        var timer = m_clientVersionCheckTimer = new(m_pulseCheckClientVersionInterval);
        var check = new ClientVersionCheck();
        while (true)
        {
            timer.Reset();
            while (!timer.ShouldFire || PausePeriodicVersionChecks)
                yield return null;
            yield return check.Run();
            yield return null;
        }
    }

    private void OnClientOutOfDate()
    {
        IsClientOutOfDatePending = true;
        VerifyClientVersion();
    }

    private void OnDataOutOfDate()
    {
        if (IsDataOutOfDate)
            return;
        IsDataOutOfDate = true;
        ShowDataOutOfDate();
        LogoutAutomatic(usePreviousIDs: false, LoginResult.LR_DATA_OUT_OF_DATE);
    }
}
