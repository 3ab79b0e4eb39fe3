namespace MORV.Shared;

/// <summary>The league as a game mode: it has no boards, and takes up a fight that was broken off.</summary>
[CreateETLObjectType("pvpmodedescriptor")]
public sealed class PvPModeDescriptor : DescriptorTemplate, IGameMode;
