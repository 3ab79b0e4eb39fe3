namespace MORV.Client;

/// <summary>Moves the camera to a named object on the table. If that doesn't exist, the dialogue continues.</summary>
public sealed class PanCameraToLocationEntry : DialogueStepEntry
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("PanCameraToLocatioEntry", LogLevel.DebugHigh);

    private readonly string m_locationName = "";

    /// <summary>0 for the camera's own values.</summary>
    private readonly float m_smoothTime, m_maxSpeed;

    [NonSerialized] private PanCameraStep m_currentStep;

    private enum PanCameraStep { Start, Panning }

    private static BaseCamera? Camera => GameManager.HasInstance ? GameManager.Instance.CurrentGamePhase?.Camera.OrNone() : null;

    public override void DoStep()
    {
        if (m_currentStep == PanCameraStep.Start)
            StartCameraPan();
        else if (Camera is not { IsScrollingToTarget: true })
            AdvanceStep(); // Another movement has replaced this one and dropped its callback.
    }

    public override void ResetStep()
    {
        m_currentStep = PanCameraStep.Start;
        Camera?.SetScrollFollowTarget(null, snapToIdealPosition: true);
        Camera?.ResetPanCameraState();
    }

    public void StartCameraPan()
    {
        if (NamedObject.GetNamedObject(m_locationName) is not { } location)
        {
            sm_log.Status($"There is no location named {m_locationName}");
            AdvanceStep();
        }
        else if (Camera is not { } camera)
        {
            EndDialogue();
        }
        else
        {
            m_currentStep = PanCameraStep.Panning;
            camera.SetScrollFollowTarget(location, snapToIdealPosition: false);
            camera.PanCameraToScrollTarget(m_smoothTime, m_maxSpeed, AdvanceStep);
        }
    }
}
