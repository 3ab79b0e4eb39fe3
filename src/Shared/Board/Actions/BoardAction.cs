namespace MORV.Shared;

/// <summary>Something that the rules want to show on the board. It contains only data; the stage knows how to show it.</summary>
public abstract record BoardAction;
