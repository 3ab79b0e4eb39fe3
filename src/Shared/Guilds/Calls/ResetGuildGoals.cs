namespace MORV.Shared;

/// <summary>Names the guild that a call is about. "ResetGuildGoals" has a new member begin the guild's goals.</summary>
public sealed record GuildMessageRequest(string GuildID);
