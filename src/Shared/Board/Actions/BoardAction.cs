namespace MORV.Shared;

/// <summary>Something that the rules want the player to see on the board. It is plain data: the stage knows how to play it.</summary>
public abstract record BoardAction;
