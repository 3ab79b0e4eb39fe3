namespace MORV.Client;

/// <summary>Helpers for screens that show portals.</summary>
public static class Portals
{
    /// <summary>The portals that the player can use now, in the order of their tabs.</summary>
    public static IEnumerable<SummoningTemplate> Open => Session.GameSettings.Summonings
        .Select(Session.Loader.LoadAsset<SummoningTemplate>).OfType<SummoningTemplate>()
        .Where(portal => portal.IsActive(Session.UtcNow) && portal.MeetsRequirements(new EventParticipant(Session)))
        .OrderByDescending(portal => portal.m_priority);

    /// <summary>When the portal closes, which may depend on its tournament host; null if it stays open.</summary>
    public static DateTime? GetEndTime(this SummoningTemplate portal)
    {
        if (portal.m_endTime < double.MaxValue)
            return DateTime.UnixEpoch.AddSeconds(portal.m_endTime);
        var host = Session.Loader.LoadAsset<RequirementListTemplate>(portal.m_showRequirementsTID)?.Requirements
            .OfType<PvPTournamentHostActiveRequirement>().FirstOrDefault();
        return host is null ? null : PvPTournamentActivityTemplate.Of(host.m_hostTID)?.GetSummaryEndTime(Session.UtcNow);
    }

    /// <summary>The first price of the first offer, which is in the portal's own currency.</summary>
    public static CurrencyAmount? GetScrollPrice(this SummoningTemplate portal) => portal.GetCostRewardsSet(0)?.GetCosts(0)?.FirstOrDefault();

    /// <summary>The reward for a full pity meter; empty for a portal without one.</summary>
    public static IReadOnlyList<MORVDisplayInfo> PityReward(this SummoningTemplate portal)
    {
        if (portal.m_pityMeterMaxValue < 1 || portal.m_pityMeterReward?.Unopened() is not { } reward)
            return [];
        reward.BalanceDisplay = BalanceDisplayType.Off;
        return [reward];
    }

    /// <summary>The reward as it looks before it is opened: the box itself, or whatever else it is.</summary>
    public static MORVDisplayInfo? Unopened(this SKUAmount reward) =>
        Session.ItemFactory.GetCreator(reward.ID)?.CreateDisplayInfo(Session, reward.Amount).OfType<MORVDisplayInfo>().FirstOrDefault();
}
