namespace MORV.Client;

/// <summary>
/// Sits on a control, or on a part of a screen with controls, that can be used even while the game waits for the service. Either they don't
/// need the service, or they remember the press until it has answered.
/// </summary>
public sealed class WorksWhileWaiting : Component;
