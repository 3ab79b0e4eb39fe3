namespace MORV.Shared;

public class StartTutorialRequestMessage
{
    public int TutorialTID { get; set; }

    /// <summary>Also one that the player has completed.</summary>
    public bool IgnoreComplete { get; set; }
}

/// <summary>Also for the developer's calls that complete a lesson, or make it one that is still to do.</summary>
public class CompleteTutorialRequestMessage
{
    public int TutorialTID { get; set; }

    /// <summary>It was played although it was completed.</summary>
    public bool IgnoreComplete { get; set; }

    /// <summary>A developer may leave out what the service does at a lesson's end.</summary>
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

/// <summary>An answer about the lessons.</summary>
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
    /// <summary>Where the player stands after the call.</summary>
    public TutorialInitData? InitData { get; set; }
}

/// <summary>The lessons that a player has done, by completion id, and those still to do, by template id.</summary>
public class TutorialInitData
{
    public List<int> CompletedTutorialIDs { get; set; } = [];

    public List<int> ToCompleteTutorialTIDs { get; set; } = [];
}
