namespace MORV.Client;

/// <summary>Moves the camera to a target, and lets it follow that from then on. Without a camera or target, the step is over at once.</summary>
/// <param name="smoothTime">0 for the value in the camera's settings. The same applies to the speed.</param>
public abstract class PanCameraStep(float smoothTime, float maxSpeed, bool snapToIdeal = false) : BoardStep
{
    public sealed override void StartStep(BoardGameInstance game)
    {
        if (game.Visual is not { } board || Target(game) is not { } target)
            return;
        board.Camera.SetScrollFollowTarget(target, snapToIdeal);
        board.Camera.PanCameraToScrollTarget(smoothTime, maxSpeed, null);
    }

    public sealed override StepState UpdateStep(BoardGameInstance game) =>
        game.Visual?.Camera.IsScrollingToTarget == true ? StepState.Processing : StepState.Complete;

    protected abstract SceneObject? Target(BoardGameInstance game);
}

public sealed class PanCameraToPlayerStep() : PanCameraStep(0, 0)
{
    protected override SceneObject? Target(BoardGameInstance game) => game.Visual?.Token?.Owner;
}

public sealed class PanCameraToTileStep(int tileIndex, float smoothTime, float maxSpeed) : PanCameraStep(smoothTime, maxSpeed)
{
    protected override SceneObject? Target(BoardGameInstance game) =>
        game.Visual?.Of(game.CurrentBoardInstance.FindTileByIndex(tileIndex))?.Owner;
}

/// <param name="locationName">The name of a <see cref="NamedObject"/> on the board.</param>
public sealed class PanCameraToLocationStep(string locationName, float smoothTime, float maxSpeed, bool snapToIdeal)
    : PanCameraStep(smoothTime, maxSpeed, snapToIdeal)
{
    protected override SceneObject? Target(BoardGameInstance game) => NamedObject.GetNamedObject(locationName);
}

public sealed class ZoomCameraStep(FOVCameraData zoom) : CallbackStep
{
    private BaseCamera? m_lockedCamera;

    public override void CleanUpStep()
    {
        m_lockedCamera?.LockCamera(false);
        m_lockedCamera = null;
    }

    protected override void Begin(BoardGameInstance game, Action complete)
    {
        m_lockedCamera = game.Visual?.Camera;
        m_lockedCamera?.LockCamera(true);
        if (m_lockedCamera is null)
            complete();
        else
            m_lockedCamera.SetFOVCameraParameters(zoom, complete);
    }
}

/// <summary>Moves the camera close to the gate at which the token is standing.</summary>
/// <param name="nearest">The wanted zoom. The camera stays further away if something would cover a gate.</param>
public sealed class ApproachGateStep(float nearest, float seconds) : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
        if (game.Visual is not { } board || board.Of(game.PlayerToken.CurrentTile) is not { } gate)
            yield break;

        var (place, fov) = board.FindViewOfGate(gate, nearest);
        var from = board.Camera.GetCameraMoveAnchorPosition();
        var zoom = new ZoomCameraStep(new(fov, seconds));
        board.Camera.SetScrollFollowTarget(null, snapToIdealPosition: false);
        try
        {
            zoom.StartStep(game);
            yield return Smooth.Over(seconds, t =>
                board.Camera.SetCameraMoveAnchorPosition(Vector3.Lerp(from, place, Smooth.Step(0, 1, t)), resetPan: true));
        }
        finally
        {
            zoom.CleanUpStep();
        }
    }
}
