namespace MORV.Client;

/// <summary>On a control, or on a part of a screen that holds some: they need no service, and answer also while the game waits for it.</summary>
public sealed class WorksWhileWaiting : Component;
