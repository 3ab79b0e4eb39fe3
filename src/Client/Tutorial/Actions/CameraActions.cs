namespace MORV.Client;

/// <summary>Moves the camera to a named object, and blocks the player's input meanwhile.</summary>
public sealed class PanCameraWithOverlayAction : OverlayAction
{
    private readonly string m_locationName = "";

    /// <summary>0 for the camera's own values.</summary>
    private readonly float m_smoothTime, m_maxSpeed;

    [NonSerialized] private BaseCamera? m_lockedCamera;
    [NonSerialized] private bool m_complete;

    public string LocationName => m_locationName;

    private static BaseCamera? CurrentCamera => IsGameManagerUsable ? GameManager.Instance.CurrentGamePhase?.Camera.OrNone() : null;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = m_locationName == "" ? AddTypeName("No location specified")
            : NamedObject.GetNamedObject(m_locationName) is null ? AddTypeName($"Location with name: {m_locationName} not found")
            : CurrentCamera is null ? AddTypeName("Camera not found")
            : "";
        return failReason == "" && !CurrentCamera!.IsScrollingToTarget
            && BoardPhase?.BoardGame?.CurrentBoardInstance.IsBoardLayoutChanging != true;
    }

    public override bool StartAction(EventParticipant participant)
    {
        if (CurrentCamera is not { } camera || NamedObject.GetNamedObject(m_locationName) is not { } location)
            return false;
        m_complete = false;
        m_lockedCamera = camera;
        camera.LockCamera(true);
        camera.SetScrollFollowTarget(location, snapToIdealPosition: false);
        camera.PanCameraToScrollTarget(m_smoothTime, m_maxSpeed, () =>
        {
            m_complete = true;
            Unlock();
        });
        return base.StartAction(participant);
    }

    /// <summary>If another movement has replaced this one, its callback is dropped. The step is then over as soon as the camera rests.</summary>
    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(m_complete || m_lockedCamera.OrNone() is not { IsScrollingToTarget: true });

    public override void CleanUp(EventParticipant participant)
    {
        Unlock();
        m_complete = false;
        base.CleanUp(participant);
    }

    /// <summary>Releases the lock exactly once, even if another pan has dropped the callback.</summary>
    private void Unlock()
    {
        var camera = m_lockedCamera.OrNone();
        m_lockedCamera = null;
        camera?.LockCamera(false);
    }
}

/// <summary>Shakes the camera, on a board or in a battle.</summary>
public sealed class ShakeCameraAction : OverlayAction
{
    private readonly Curve? m_shakeMagX, m_shakeMagY, m_shakeMagZ;
    private readonly float m_duration;

    protected override bool ShowsOverlay => false;

    public override bool StartAction(EventParticipant participant)
    {
        var camera = BoardPhase is { } board ? board.BoardGame?.Visual?.Camera : CombatPhase?.Camera;
        camera.OrNone()?.Shake.OrNone()?.AddShake(m_shakeMagX, m_shakeMagY, m_shakeMagZ, m_duration);
        return true;
    }
}
