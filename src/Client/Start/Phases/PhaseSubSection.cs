namespace MORV.Client;

/// <summary>The steps of a phase. Each of them takes at least one frame.</summary>
public enum PhaseSubSection
{
    None,
    InitializeShowLoading,
    InitializeWaitForLoading,
    InitializePhase,
    Start,
    Update,
    UninitializeShowLoading,
    UninitializeWaitForLoading,
    UninitializePhase,
}
