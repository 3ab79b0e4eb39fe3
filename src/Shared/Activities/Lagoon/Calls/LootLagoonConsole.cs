namespace MORV.Shared;

public sealed record CSRSetLootLagoonRequirementsRequest(int ActivityTID, List<int>? Requirements);

public sealed record CSRSetLootLagoonRewardsRequest(int ActivityTID, List<SKUAmount>? Rewards);

public sealed record CSRRerollLootLagoonRequirementsRequest(int ActivityTID);

public sealed record CSRRerollLootLagoonRewardsRequest(int ActivityTID);

/// <summary>Ends the session as if all goblins had been defeated.</summary>
public sealed record CSRLootLagoonDefeatAllGoblinsRequest(int ActivityTID);
