namespace MORV.Client;

/// <summary>Finds the advice after a defeat that would have helped most, from what the game knows about both teams.</summary>
internal sealed class DefeatAdvice(CombatInstance battle)
{
    private readonly List<CombatantSaveData> m_team =
    [
        .. (battle.InitInfo.PlayerTeam?.CombatantIDs ?? []).Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>()
            .Where(hero => !hero.IsMercenary),
    ];

    private static GameSession Session => GameManager.Session;

    /// <summary>Whether all heroes fought at the same level, whatever their own.</summary>
    private bool IsLevelFixed => battle.InitInfo.PlayerOverrideProgression is not null;

    /// <summary>
    /// Shows the best advice. If there were free places, the team needs more heroes. If it was much weaker than the enemies, it needs
    /// stronger ones. Otherwise the player has probably missed a trick of the boss.
    /// </summary>
    /// <param name="comfort">The text if there is no advice.</param>
    public void Tell(Label label, string comfort)
    {
        var wasWeaker = battle.CurrentEnemyTeam?.GetTeamPower(Session) > Odds.HOPELESS * battle.InitInfo.PlayerTeam?.GetTeamPower(Session);
        var isTold = SuggestFillingTeam(label)
            || !wasWeaker && ExplainTrick(label)
            || SuggestUpgrade(label)
            || Suggest(label, "BATTLE_HELP_HERO", FindStrongerHero())
            || wasWeaker && ExplainTrick(label);
        if (!isTold)
            label.SetText(FindGoodHeroes()?.Description ?? comfort);
    }

    /// <summary>Points out that the team had free places and that a hero was available. Returns false if this isn't so.</summary>
    private bool SuggestFillingTeam(Label label)
    {
        var taken = battle.InitInfo.PlayerTeam?.Combatants.Count(hero => hero is not null) ?? 0;
        var free = battle.InitInfo.TeamCount * Session.GameSettings.MaxTeamSize - taken;
        if (free <= 0 || HeroesAtHome().MaxBy(PowerOf) is not { } best)
            return false;
        label.SetText("BATTLE_HELP_ROOM", MadlibBlock.With("AMT", free).AddArg("NAME", NameOf(best)));
        return true;
    }

    /// <summary>
    /// Suggests an improvement for a hero, the most effective one first: a level, better gear, or a better die. During a run through the
    /// tower, heroes can't be improved.
    /// </summary>
    private bool SuggestUpgrade(Label label) => !Session.IsTowerMode
        && (Suggest(label, "BATTLE_HELP_LEVEL", IsLevelFixed ? null : m_team.Find(hero => hero.CanBeUpgraded()))
            || Suggest(label, "BATTLE_HELP_GEAR", m_team.Find(hero => InventoryHelpers.HasBetterGear(hero, Session, SpareItems(hero))))
            || Suggest(label, "BATTLE_HELP_DIE", m_team.Find(hero => InventoryHelpers.HasBetterDie(hero, Session, SpareItems(hero)))));

    /// <summary>
    /// Explains a trick that only this boss has. If there are several, the one is explained that was used last, because that is how far the
    /// team came.
    /// </summary>
    private bool ExplainTrick(Label label)
    {
        var boss = battle.GetAllCombatantsForSummary(CombatTeamID.Enemy)
            .FirstOrDefault(foe => foe?.Template?.Appearance is CombatantAppearance { m_useBossHealthBar: true });
        if (boss is null || Trick.Of(boss).OrderBy(trick => trick.FirstUse).LastOrDefault() is not { } trick)
            return false;

        label.SetText("BATTLE_HELP_TRICK", MadlibBlock.WithWords("TRICK", trick.Words).AddArg("NAME", trick.Appearance?.Name));
        return true;
    }

    private static bool Suggest(Label label, LocalizationText text, CombatantSaveData? hero)
    {
        if (hero is not null)
            label.SetText(text, MadlibBlock.With("NAME", NameOf(hero)));
        return hero is not null;
    }

    /// <summary>Returns the heroes who could have joined the team, or replaced somebody.</summary>
    private IEnumerable<CombatantSaveData> HeroesAtHome()
    {
        // The player can't change a team that was set up by the game.
        if (m_team is [])
            return [];
        var allowed = TeamChoice.FindAllowedHeroes(battle.InitInfo, Session);
        return Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false } && !m_team.Contains(hero)
            && allowed?.Contains(hero.CombatantTID) != false && !(battle.InitInfo.HealthPersistsAcrossCombats && hero.m_remainingHealthPerc == 0));
    }

    private CombatantSaveData? FindStrongerHero() => HeroesAtHome().FirstOrDefault(hero => PowerOf(hero) > m_team.Min(PowerOf));

    /// <summary>Returns the heroes who are recommended against these enemies. Null if none of them is available.</summary>
    private RecommendedHeroSetTemplate? FindGoodHeroes() =>
        Session.Loader.LoadAsset<RecommendedHeroSetTemplate>(battle.InitInfo.RecommendedHeroesTID) is { } good
            && HeroesAtHome().Any(hero => good.Heroes.Contains(hero.CombatantTID)) ? good : null;

    private static LocalizationText? NameOf(CombatantSaveData hero) => hero.GetTemplate(Session.Loader)?.GetAvatarDisplayName();

    private static int PowerOf(CombatantSaveData hero) => hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power;

    /// <summary>Returns the items that the hero could wear without taking them from another one.</summary>
    private static InventoryItemPowerCache SpareItems(CombatantSaveData hero)
    {
        var items = new InventoryItemPowerCache(Session);
        items.UpdateCache(Session.ItemSaveDatas.Where(item => !item.IsEquipped || item.EquippedToCombatant == hero.InventoryID));
        return items;
    }
}
