namespace MORV.Client;

/// <summary>Sits on a screen. While any such screen is open, the pausable clocks stop and the scene isn't drawn.</summary>
public sealed class PausingUI : Component
{
    private static int sm_pauseCount, sm_useRenderTextureCount, sm_cameraDisableCount;
    private static Camera? sm_camera;

    /// <summary>Whether a snapshot of the scene is shown behind the screen.</summary>
    [FromLayout] private readonly bool m_useRenderTexture = true;

    /// <summary>How strongly the snapshot is blurred, in pixels. 0 for no blur.</summary>
    [FromLayout] private readonly float m_blurSize = 2;

    private bool m_paused;

    static PausingUI() =>
        AppStatics.OnReset(() =>
    {
        sm_pauseCount = 0;
        sm_useRenderTextureCount = 0;
        sm_cameraDisableCount = 0;
        sm_camera = null;
    });

    public static bool IsPaused => sm_pauseCount > 0;

    /// <summary>Switches the scene's camera off. Reference-counted: it stays off until <see cref="EnableCamera"/> was called equally often.</summary>
    public static void DisableCamera()
    {
        if (sm_camera.Alive() && sm_cameraDisableCount++ == 0)
            sm_camera.Enabled = false;
    }

    /// <summary>Undoes one call of <see cref="DisableCamera"/>.</summary>
    public static void EnableCamera()
    {
        sm_cameraDisableCount = Math.Max(0, sm_cameraDisableCount - 1);
        if (sm_cameraDisableCount > 0)
            return;

        sm_camera.OrNone()?.Enabled = true;
        sm_camera = null;
    }

    protected override void OnActivated()
    {
        if (!GameManager.HasInstance || GameManager.ShuttingDown || !CaptureCamera())
            return;

        m_paused = true;
        if (sm_pauseCount++ == 0)
            TimeManager.Instance.IsPaused = true;

        if (!m_useRenderTexture)
            DisableCamera();
        else if (sm_useRenderTextureCount++ == 0)
            ShowSnapshot();
    }

    protected override void OnDeactivated()
    {
        if (!m_paused)
            return;

        m_paused = false;
        if (--sm_pauseCount == 0 && !TimeManager.ShuttingDown)
            TimeManager.Instance.IsPaused = false;

        if (!m_useRenderTexture)
            EnableCamera();
        else if (--sm_useRenderTextureCount == 0 && !UIManager.ShuttingDown)
            UIManager.Instance.CloseUI(MORVUISettings.Instance.SnapshotOverlayUITID);
    }

    /// <returns>False if the scene has no camera.</returns>
    private static bool CaptureCamera()
    {
        // While the camera is disabled, it can't be found as the main one, so it is kept. If it no longer exists, its count is reset.
        if (!sm_camera.Alive() || sm_cameraDisableCount == 0)
        {
            sm_camera = Camera.Main;
            sm_cameraDisableCount = 0;
        }
        return sm_camera is not null;
    }

    private void ShowSnapshot()
    {
        var blur = m_blurSize > 0 ? new Material("blur") : null;
        blur?.SetFloat("_Size", m_blurSize);
        UIManager.Instance.OpenUI(MORVUISettings.Instance.SnapshotOverlayUITID)?.Owner.Get<CameraSnapshot>()?.Init(sm_camera, blur);
    }
}
