namespace MORV.Client;

/// <summary>
/// The player's team for one fight while it is put together: who may join, who is picked, and what a second click does.
/// </summary>
public sealed class TeamChoice
{
    private readonly GameSession m_session;
    private readonly CombatTeam m_team;
    private readonly bool m_woundsCount;

    /// <summary>Null: everybody.</summary>
    private readonly HashSet<int>? m_allowedHeroes;

    /// <summary>Sends those home who may not take part.</summary>
    public TeamChoice(CombatPhaseInitInfo initInfo, GameSession session)
    {
        (m_session, m_team, m_woundsCount) = (session, initInfo.PlayerTeam!, initInfo.HealthPersistsAcrossCombats);
        RecommendedHeroes = session.Loader.LoadAsset<RecommendedHeroSetTemplate>(initInfo.RecommendedHeroesTID)?.Heroes ?? [];

        // A demand that no hero of the game meets is no demand.
        var demanded = initInfo.AllowedHeroDescriptorTIDs ?? [];
        var allowed = session.GameSettings.m_unlockableCombatants
            .Where(hero => session.Loader.Require<CombatantTemplate>(hero).DescriptorTIDs.Any(demanded.Contains))
            .ToHashSet();
        m_allowedHeroes = allowed.Count > 0 ? allowed : null;

        foreach (var hero in m_team.Combatants.OfType<CombatantSaveData>().Where(hero => !IsAllowed(hero) || IsDead(hero)).ToList())
            m_team.RemoveCombatant(session, hero.InventoryID);
    }

    public IReadOnlyList<int> RecommendedHeroes { get; }

    /// <summary>The hero of the first click, in the team or outside.</summary>
    public CombatantSaveData? Picked { get; private set; }

    public bool IsInTeam(CombatantSaveData hero) => m_team.FindCombatantIndex(hero.InventoryID) >= 0;

    /// <summary>Locked heroes are shown where they would be of use, though they can't be picked.</summary>
    public bool IsOffered(CombatantSaveData hero) =>
        !IsInTeam(hero)
            && (m_allowedHeroes is null ? hero.m_unlocked || RecommendedHeroes.Contains(hero.CombatantTID) : IsAllowed(hero));

    /// <summary>The first click picks, the second lets the two change places. True when the team changed.</summary>
    public bool Pick(CombatantSaveData hero)
    {
        if (IsDead(hero) || !(hero.m_unlocked || IsInTeam(hero)))
            return false;

        var first = Picked;
        bool bothWait = first is not null && first != hero && !IsInTeam(first) && !IsInTeam(hero);
        Picked = first is null || bothWait ? hero : null;
        if (first is null || first == hero || bothWait)
            return false;

        if (IsInTeam(first) && IsInTeam(hero))
            m_team.SwapCombatants(m_team.FindCombatantIndex(first.InventoryID), m_team.FindCombatantIndex(hero.InventoryID));
        else if (IsInTeam(hero))
            m_team.ReplaceCombatant(m_session, hero.InventoryID, first);
        else
            m_team.ReplaceCombatant(m_session, first.InventoryID, hero);
        return true;
    }

    /// <summary>Puts the picked hero on a free place. False when nobody is picked.</summary>
    public bool PlacePicked(int position)
    {
        if (Picked is not { } hero)
            return false;
        if (IsInTeam(hero))
            m_team.MoveCombatantToIndex(m_session, hero.InventoryID, position);
        else
            m_team.SetCombatantAtIndex(m_session, hero, position, refresh: true);
        Picked = null;
        return true;
    }

    /// <summary>Lets go of the picked hero, who leaves the team if it stood there.</summary>
    public bool RemovePicked()
    {
        bool removed = Picked is not null && m_team.RemoveCombatant(m_session, Picked.InventoryID);
        Picked = null;
        return removed;
    }

    private bool IsAllowed(CombatantSaveData hero) => m_allowedHeroes?.Contains(hero.CombatantTID) != false;

    private bool IsDead(CombatantSaveData hero) => m_woundsCount && hero.m_remainingHealthPerc == 0;
}
