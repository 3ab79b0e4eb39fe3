namespace MORV.Shared;

/// <summary>Collects what the first visit of a page about the game gives.</summary>
public sealed record CollectCommunityLinkRewardRequestMessage(CommunityLinkType Link);
