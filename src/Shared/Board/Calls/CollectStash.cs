namespace MORV.Shared;

/// <summary>On the home tile: mends what was broken in the stash.</summary>
public sealed class CollectStashRequestMessage : BoardRequestMessage;
