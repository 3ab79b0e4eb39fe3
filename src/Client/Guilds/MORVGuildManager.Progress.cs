namespace MORV.Client;

// The progress of the player's guild. The level and its progress come from the private data, and the room for members from the public data.
public sealed partial class MORVGuildManager
{
    private const int UNKNOWN = -1;

    /// <summary>The XP that the guild has gained since it reached its level; -1 if it isn't known.</summary>
    public int LocalGuildCurrentLevelXP =>
        GetCurrentNextLevelCost() is ({ } current, _) ? LocalPrivateGuildData!.Progress.m_xp - current.m_xpRequired : UNKNOWN;

    /// <summary>The XP from the guild's level to the next one; -1 if it isn't known, or at the highest level.</summary>
    public int LocalGuildCurrentLevelXPRequired =>
        GetCurrentNextLevelCost() is ({ } current, { } next) ? next.m_xpRequired - current.m_xpRequired : UNKNOWN;

    /// <summary>From 0 to 1; -1 if it isn't known, or at the highest level.</summary>
    public float LocalGuildLevelProgress =>
        LocalGuildCurrentLevelXPRequired is > 0 and var required ? (float)LocalGuildCurrentLevelXP / required : UNKNOWN;

    public LocalizationText? LocalGuildCurrentLevelBenefitsDesc => GetCurrentNextLevelCost().Current?.BenefitsDesc;

    /// <summary>Null at the highest level.</summary>
    public LocalizationText? LocalGuildNextLevelBenefitsDesc => GetCurrentNextLevelCost().Next?.BenefitsDesc;

    private static GuildProgressionCostTemplate? Levels => GuildSettings.GetGuildProgression(Session.Loader);

    public (GuildProgressionCost? Current, GuildProgressionCost? Next) GetCurrentNextLevelCost() =>
        LocalPrivateGuildData?.Progress.m_level is { } level && Levels is { } levels
            ? (levels.GetCostForIndex(level), levels.GetCostForIndex(level + 1))
            : (null, null);

    /// <summary>0 if nothing is known about the guild.</summary>
    public int MaximumMembers(MORVPublicGuildData? publicData) => publicData?.GetMaximumMembers(Levels) ?? 0;

    /// <param name="guildLevel">Counted from 0. Levels beyond the last one count as the last one.</param>
    public int GetMaxMembersAt(int guildLevel) => Levels?.GetCostForIndexOrLast(guildLevel)?.MaxMembers ?? UNKNOWN;
}
