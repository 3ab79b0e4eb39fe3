namespace MORV.Shared;

/// <summary>Reports that the player has seen an activity's screen, so that it no longer opens by itself.</summary>
public sealed record ActivityIntroSeenRequest(int ActivityTID);
