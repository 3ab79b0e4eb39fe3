namespace MORV.Client;

/// <summary>
/// On a screen: while it is open the game's pausable clocks stand still and the scene isn't drawn. Several may be open at once.
/// </summary>
public sealed class PausingUI : Component
{
    private static int sm_pauseCount, sm_useRenderTextureCount, sm_cameraDisableCount;
    private static Camera? sm_camera;

    /// <summary>A picture of the scene stays behind the screen.</summary>
    private readonly bool m_useRenderTexture = true;

    /// <summary>In pixels, of the blur over that picture; 0: none.</summary>
    private readonly float m_blurSize = 2;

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

    /// <summary>Takes a hold on the scene's camera: it is off until all are given back.</summary>
    public static void DisableCamera()
    {
        if (sm_camera.Alive() && sm_cameraDisableCount++ == 0)
            sm_camera.Enabled = false;
    }

    /// <summary>Gives a hold back.</summary>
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
            UIManager.Instance.CloseUI(MORVUISettings.Instance.m_snapshotOverlayUITID);
    }

    /// <returns>False: the scene has none.</returns>
    private static bool CaptureCamera()
    {
        // A camera that is held is off, and so no longer the main one. Holds on one that is gone count for nothing.
        if (!sm_camera.Alive() || sm_cameraDisableCount == 0)
            (sm_camera, sm_cameraDisableCount) = (Camera.Main, 0);
        return sm_camera is not null;
    }

    private void ShowSnapshot()
    {
        var blur = m_blurSize > 0 ? new Material("blur") : null;
        blur?.SetFloat("_Size", m_blurSize);
        UIManager.Instance.OpenUI(MORVUISettings.Instance.m_snapshotOverlayUITID)?.Owner.Get<CameraSnapshot>()?.Init(sm_camera, blur);
    }
}
