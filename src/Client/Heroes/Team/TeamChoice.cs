namespace MORV.Client;

/// <summary>The player's team for one fight while it is being put together: who may join, who is picked, and what a second click does.</summary>
public sealed class TeamChoice
{
    private readonly GameSession m_session;
    private readonly CombatTeam m_team;
    private readonly bool m_woundsLast;

    /// <summary>Null if every hero may take part.</summary>
    private readonly IReadOnlySet<int>? m_allowedHeroes;

    /// <summary>Removes heroes who may not take part from the team, unless a designer has set it up.</summary>
    public TeamChoice(CombatPhaseInitInfo initInfo, GameSession session)
    {
        m_session = session;
        m_team = initInfo.PlayerTeam ?? new();
        m_woundsLast = initInfo.HealthPersistsAcrossCombats;
        IsFixed = initInfo.PlayerTeam is { } and not LocalPlayerTeam;
        RecommendedHeroes = session.Loader.LoadAsset<RecommendedHeroSetTemplate>(initInfo.RecommendedHeroesTID)?.Heroes.ToHashSet();

        m_allowedHeroes = FindAllowedHeroes(initInfo, session);
        if (IsFixed)
            return;

        foreach (var hero in Members.Where(hero => !IsHeroAllowed(hero.CombatantTID) || IsDead(hero)).ToList())
            m_team.RemoveCombatant(session, hero.InventoryID);
    }

    /// <summary>Whether a designer has set up the team. It can't be changed, because the service expects exactly that team.</summary>
    public bool IsFixed { get; }

    /// <summary>Null if no heroes are recommended.</summary>
    public IReadOnlySet<int>? RecommendedHeroes { get; }

    /// <summary>Whether only some heroes may take part. Those that the player doesn't own yet are then shown as well.</summary>
    public bool IsRestricted => m_allowedHeroes is not null;

    /// <summary>The id of the hero picked by the first click, in the team or outside it.</summary>
    public string? PickedID { get; private set; }

    public CombatantSaveData? Picked =>
        PickedID is null ? null : Members.FirstOrDefault(hero => hero.InventoryID == PickedID) ?? m_session.GetCombatantSaveData(PickedID);

    private IEnumerable<CombatantSaveData> Members => m_team.Combatants.OfType<CombatantSaveData>();

    /// <returns>Null if every hero may take part.</returns>
    public static IReadOnlySet<int>? FindAllowedHeroes(CombatPhaseInitInfo initInfo, GameSession session)
    {
        var demanded = initInfo.AllowedHeroDescriptorTIDs ?? [];
        var allowed = session.GameSettings.UnlockableCombatants
            .Where(hero => session.Loader.LoadAsset<CombatantTemplate>(hero)?.DescriptorTIDs.Any(demanded.Contains) == true)
            .ToHashSet();

        // Demands that no hero in the game meets are ignored.
        return allowed.Count > 0 ? allowed : null;
    }

    public bool IsHeroAllowed(int combatantTID) => m_allowedHeroes?.Contains(combatantTID) != false;

    public bool IsHeroRecommended(int combatantTID) => RecommendedHeroes?.Contains(combatantTID) == true;

    public bool IsInTeam(CombatantSaveData hero) => m_team.FindCombatantIndex(hero.InventoryID) >= 0;

    /// <summary>Whether the hero fell in an earlier fight, and can't take part in this one.</summary>
    public bool IsDead(CombatantSaveData hero) => m_woundsLast && hero.m_remainingHealthPerc == 0;

    /// <summary>Whether the hero is listed below the team. Locked heroes are listed where they would be useful, but can't be picked.</summary>
    public bool IsOffered(CombatantSaveData hero) => !IsInTeam(hero)
        && (IsRestricted ? IsHeroAllowed(hero.CombatantTID) : hero.m_unlocked || IsHeroRecommended(hero.CombatantTID));

    public bool CanPick(CombatantSaveData hero) => !IsDead(hero) && (hero.m_unlocked || IsInTeam(hero));

    /// <summary>
    /// Handles a click on a hero: the first one picks it, the second one swaps the two, or only deselects them if neither is in the team or
    /// the second one is dead.
    /// Returns true if the team has changed.
    /// </summary>
    public bool Pick(CombatantSaveData hero)
    {
        if (IsDead(hero))
            PickedID = null;
        if (!CanPick(hero))
            return false;

        var first = Picked;
        PickedID = first is null ? hero.InventoryID : null;
        if (first is null || first.InventoryID == hero.InventoryID || !(IsInTeam(first) || IsInTeam(hero)))
            return false;

        if (IsInTeam(first) && IsInTeam(hero))
            m_team.SwapCombatants(m_team.FindCombatantIndex(first.InventoryID), m_team.FindCombatantIndex(hero.InventoryID));
        else if (IsInTeam(hero))
            m_team.ReplaceCombatant(m_session, hero.InventoryID, first);
        else
            m_team.ReplaceCombatant(m_session, first.InventoryID, hero);
        return true;
    }

    /// <summary>Puts the picked hero in a free place. Returns false if none is picked.</summary>
    public bool PlacePicked(int position)
    {
        if (Picked is not { } hero)
            return false;
        if (IsInTeam(hero))
            m_team.MoveCombatantToIndex(m_session, hero.InventoryID, position);
        else
            m_team.SetCombatantAtIndex(m_session, hero, position);
        PickedID = null;
        return true;
    }

    /// <summary>Removes the picked hero from the team. Returns false if none is picked, or only one who isn't in the team.</summary>
    public bool RemovePicked()
    {
        if (PickedID is null || !m_team.RemoveCombatant(m_session, PickedID))
            return false;
        PickedID = null;
        return true;
    }

    public void LetGo() => PickedID = null;
}
