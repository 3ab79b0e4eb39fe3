namespace MORV.Client;

// How far the player's guild has come. Level and bar follow what only members know, the room for members what all may know.
public sealed partial class MORVGuildManager
{
    private const int UNKNOWN = -1;

    /// <summary>-1 if it isn't known; so is <see cref="LocalGuildCurrentLevelXPRequired"/>, also at the highest level.</summary>
    public int LocalGuildCurrentLevelXP =>
        GetCurrentNextLevelCost() is ({ } current, _) ? LocalPrivateGuildData!.m_progress.m_xp - current.m_xpRequired : UNKNOWN;

    /// <inheritdoc cref="LocalGuildCurrentLevelXP"/>
    public int LocalGuildCurrentLevelXPRequired =>
        GetCurrentNextLevelCost() is ({ } current, { } next) ? next.m_xpRequired - current.m_xpRequired : UNKNOWN;

    /// <summary>From 0 to 1; -1 if it isn't known, or at the highest level.</summary>
    public float LocalGuildLevelProgress =>
        LocalGuildCurrentLevelXPRequired is > 0 and var required ? (float)LocalGuildCurrentLevelXP / required : UNKNOWN;

    public LocalizationText? LocalGuildCurrentLevelBenefitsDesc => GetCurrentNextLevelCost().Current?.m_benefitsDesc;

    /// <summary>Null at the highest level.</summary>
    public LocalizationText? LocalGuildNextLevelBenefitsDesc => GetCurrentNextLevelCost().Next?.m_benefitsDesc;

    private static GuildProgressionCostTemplate? Levels => GuildSettings.GetGuildProgression(Session.Loader);

    public (GuildProgressionCost? Current, GuildProgressionCost? Next) GetCurrentNextLevelCost() =>
        LocalPrivateGuildData?.m_progress.m_level is { } level && Levels is { } levels
            ? (levels.GetCostForIndex(level), levels.GetCostForIndex(level + 1))
            : (null, null);

    /// <summary>0 for a guild of which nothing is known.</summary>
    public int MaximumMembers(MORVPublicGuildData? publicData) => publicData?.GetMaximumMembers(Levels) ?? 0;

    /// <param name="guildLevel">Counted from 0. Beyond the last level the last one counts.</param>
    public int GetMaxMembersAt(int guildLevel) => Levels?.GetCostForIndexOrLast(guildLevel)?.m_maxMembers ?? UNKNOWN;
}
