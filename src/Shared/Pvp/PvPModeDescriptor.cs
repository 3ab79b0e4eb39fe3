namespace MORV.Shared;

/// <summary>The league as a game mode. It has no boards, but can resume an interrupted fight.</summary>
[CreateETLObjectType("pvpmodedescriptor")]
public sealed class PvPModeDescriptor : DescriptorTemplate, IGameMode;
