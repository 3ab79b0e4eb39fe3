using static MORV.Shared.AdventureMapSettings;

namespace MORV.Client;

// The camera, and selecting places by touch.
public sealed partial class AdventureMapAppearanceVisual
{
    /// <summary>All layers except the one for objects that clicks pass through.</summary>
    private const int PICKED_LAYERS = -5;

    private bool m_tapStarted;
    private Vector2 m_touchStartPos;
    private float m_cancelDist;

    public void SetCameraOn(int boardTID) => SetCameraOn(GetToken(boardTID));

    public void SetCameraOn(AdventureMapTokenApperanceVisual? token)
    {
        if (token is not null)
            m_camera.SetScrollFollowTarget(token.Owner, snapToIdealPosition: true);
    }

    /// <summary>Returns the camera to its last position, or to the story's first place, or to the last unlocked journey.</summary>
    public void SetCameraOnLastPosition()
    {
        var isCampaign = m_mapMode == MapMode.Campaign;
        if ((isCampaign ? AdventureMapCampaignCameraPosition : AdventureMapJourneyCameraPosition) is { } last)
            m_camera.SetCameraMoveAnchorPosition(last, resetPan: true);
        else
            SetCameraOn(isCampaign
                ? m_mapTokens.Find(token => token.NodeUI is { isCampaign: true })
                : m_mapTokens.FindLast(token => token.NodeUI is { IsLocked: false }));
    }

    [PublicAPI]
    public void MoveCameraTo(int boardTID, float seconds = 0) => MoveCameraTo(GetToken(boardTID), seconds);

    public void MoveCameraTo(LevelInfo? level, float seconds = 0) => MoveCameraTo(GetToken(level), seconds);

    /// <summary>Moves the camera. The player can't control it until it arrives.</summary>
    /// <param name="seconds">0 for the usual time to a newly unlocked place.</param>
    public void MoveCameraTo(AdventureMapTokenApperanceVisual? token, float seconds = 0)
    {
        if (token is null)
            return;
        m_camera.LockCamera(true);
        m_camera.SetScrollFollowTarget(token.Owner, snapToIdealPosition: false);
        m_camera.PanCameraToScrollTarget(
            seconds > 0 ? seconds : Settings.CameraTravelTimeToShowNewNode, m_camera.ActiveCameraSettings.MaxSpeed, m_camera.FullyUnlockCamera);
    }

    public void OnTouchDown(int touchID, Vector2 screenPos)
    {
        m_touchStartPos = screenPos;
        m_camera.PickObjectsAtPoint(screenPos, hit => m_tapStarted |= TokenOf(hit) is not null, PICKED_LAYERS, rejectIfPanning: true);
    }

    public void OnTouchMove(int touchID, Vector2 screenPos) =>
        m_tapStarted &= Vector2.Distance(screenPos, m_touchStartPos) <= m_cancelDist;

    public void OnTouchUp(int touchID, Vector2 screenPos)
    {
        if (!m_tapStarted)
            return;
        m_camera.PickObjectsAtPoint(screenPos, hit =>
        {
            if (m_tapStarted)
                TokenOf(hit)?.OpenInspector();
            m_tapStarted = false;
        }, PICKED_LAYERS, rejectIfPanning: false);
        m_tapStarted = false;
    }

    private static AdventureMapTokenApperanceVisual? TokenOf(RayHit hit) =>
        hit.Collider.Owner.GetAbove<AdventureMapTokenApperanceVisual>() is { MapNode: not null } token ? token : null;
}
