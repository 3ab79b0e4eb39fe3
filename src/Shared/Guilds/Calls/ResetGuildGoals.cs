namespace MORV.Shared;

/// <summary>Names the guild that a call refers to. "ResetGuildGoals" starts the guild's goals for a new member.</summary>
public sealed record GuildMessageRequest(string GuildID);
