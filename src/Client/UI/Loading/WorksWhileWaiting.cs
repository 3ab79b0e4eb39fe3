namespace MORV.Client;

/// <summary>
/// On a control, or on a part of a screen that holds some: they answer also while the game waits for the service. Either they need none, or
/// they keep the press until it has answered.
/// </summary>
public sealed class WorksWhileWaiting : Component;
