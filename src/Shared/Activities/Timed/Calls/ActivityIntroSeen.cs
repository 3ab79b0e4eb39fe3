namespace MORV.Shared;

/// <summary>Says that the player has seen an activity's screen, which then no longer comes by itself.</summary>
public sealed record ActivityIntroSeenRequest(int ActivityTID);
