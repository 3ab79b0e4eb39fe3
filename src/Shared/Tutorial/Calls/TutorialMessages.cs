namespace MORV.Shared;

public class StartTutorialRequestMessage
{
    public int TutorialTID { get; set; }

    /// <summary>Whether to start the tutorial even if the player has already completed it.</summary>
    public bool IgnoreComplete { get; set; }
}

/// <summary>Also used by the developers' calls that mark a tutorial as completed or as not completed.</summary>
public class CompleteTutorialRequestMessage
{
    public int TutorialTID { get; set; }

    /// <summary>Whether the tutorial was played although it had already been completed.</summary>
    public bool IgnoreComplete { get; set; }

    /// <summary>Whether the service runs the results for the end of the tutorial. Only developers can switch that off.</summary>
    public bool CSRRunResults { get; set; } = true;
}

public class CSREnableTutorialsRequestMessage
{
    public bool Enable { get; set; }
}

public class CSRMassCompleteTutorialsRequestMessage
{
    public List<int>? TutorialTIDs { get; set; }
}

/// <summary>A response to a call about tutorials.</summary>
public class TutorialServiceResponse : IRefusable
{
    public TutorialResponseStatus ErrorCode { get; set; }

    Enum? IRefusable.RefusedWith => ErrorCode == TutorialResponseStatus.None ? null : ErrorCode;

    void IRefusable.Refuse(Enum code) => ErrorCode = code switch
    {
        TutorialResponseStatus own => own,
        PlayerDataResponseStatus.SystemDisabled => TutorialResponseStatus.SystemDisabled,
        PlayerDataResponseStatus.SaveError => TutorialResponseStatus.SaveError,
        _ => TutorialResponseStatus.InvalidRequest,
    };
}

public class TutorialInitDataResponse : TutorialServiceResponse
{
    /// <summary>The state of the player's tutorials after the call.</summary>
    public TutorialInitData? InitData { get; set; }
}

/// <summary>The tutorials that a player has completed, by completion id, and those still to do, by template id.</summary>
public class TutorialInitData
{
    public List<int> CompletedTutorialIDs { get; set; } = [];

    public List<int> ToCompleteTutorialTIDs { get; set; } = [];
}
