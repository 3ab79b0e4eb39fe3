namespace MORV.Shared;

/// <summary>Ends the session, even if there are movement rolls left. Does nothing if there is no session.</summary>
public sealed record EndLootLagoonSessionRequest(int ActivityTID);
