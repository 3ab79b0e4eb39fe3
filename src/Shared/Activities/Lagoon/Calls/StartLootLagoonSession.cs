namespace MORV.Shared;

/// <summary>Pays the entrance fee and starts a session.</summary>
/// <param name="Party">The heroes' inventory ids by position. An empty position has the empty id.</param>
public sealed record StartLootLagoonSessionRequest(int ActivityTID, List<string>? Party);
