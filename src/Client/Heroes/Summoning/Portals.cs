namespace MORV.Client;

/// <summary>What screens look up about the portals.</summary>
public static class Portals
{
    /// <summary>Those that the player may use now, in the order of their tabs.</summary>
    public static IEnumerable<SummoningTemplate> Open => Session.GameSettings.m_summonings
        .Select(Session.Loader.LoadAsset<SummoningTemplate>).OfType<SummoningTemplate>()
        .Where(portal => portal.IsActive(Session.UtcNow) && portal.MeetsRequirements(new EventParticipant(Session)))
        .OrderByDescending(portal => portal.m_priority);

    /// <summary>Its own, or that of the tournament's host it belongs to. Null: it stays open.</summary>
    public static DateTime? GetEndTime(this SummoningTemplate portal)
    {
        if (portal.m_endTime < double.MaxValue)
            return DateTime.UnixEpoch.AddSeconds(portal.m_endTime);
        var host = Session.Loader.LoadAsset<RequirementListTemplate>(portal.m_showRequirementsTID)?.Requirements
            .OfType<PvPTournamentHostActiveRequirement>().FirstOrDefault();
        return host is null ? null : PvPTournamentActivityTemplate.Of(host.m_hostTID)?.GetSummaryEndTime(Session.UtcNow);
    }

    /// <summary>The first price of its first offer: the portal's own currency.</summary>
    public static CurrencyAmount? GetScrollPrice(this SummoningTemplate portal) => portal.GetCostRewardsSet(0)?.GetCosts(0)?.FirstOrDefault();

    /// <summary>How often the player can pay with its own currency.</summary>
    public static int GetScrollCount(this SummoningTemplate portal) =>
        portal.GetScrollPrice() is { Amount: > 0 } letter ? Session.GetBalance(letter.ID) / letter.Amount : 0;

    /// <summary>What the full meter brings; nothing for a portal without one.</summary>
    public static IReadOnlyList<MORVDisplayInfo> PityReward(this SummoningTemplate portal)
    {
        if (portal.m_pityMeterMaxValue < 1 || portal.m_pityMeterReward?.Unopened() is not { } reward)
            return [];
        reward.BalanceDisplay = BalanceDisplayType.Off;
        return [reward];
    }

    /// <summary>The box that an amount stands for, unopened; or whatever else it is.</summary>
    public static MORVDisplayInfo? Unopened(this SKUAmount reward) =>
        Session.ItemFactory.GetCreator(reward.ID)?.CreateDisplayInfo(Session, reward.Amount).OfType<MORVDisplayInfo>().FirstOrDefault();
}
