namespace MORV.Shared;

/// <summary>Pays the entrance and begins a visit.</summary>
/// <param name="Party">The heroes' inventory ids, place by place; an empty place has the empty id.</param>
public sealed record StartLootLagoonSessionRequest(int ActivityTID, List<string>? Party);
