namespace MORV.Shared;

/// <summary>Collects the reward for the first visit to a community page.</summary>
public sealed record CollectCommunityLinkRewardRequestMessage(CommunityLinkType Link);
