namespace MORV.Client;

/// <summary>Where the phase machine stands. Each step takes a frame at least.</summary>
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
