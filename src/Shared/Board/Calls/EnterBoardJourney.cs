namespace MORV.Shared;

/// <summary>Makes a journey the one that is under way.</summary>
public sealed class EnterBoardRequestMessage : BoardRequestMessage;
