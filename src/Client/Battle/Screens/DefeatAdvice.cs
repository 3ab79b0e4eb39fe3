namespace MORV.Client;

/// <summary>After a defeat: the one thing that would have helped most, from what the game knows of both sides.</summary>
internal sealed class DefeatAdvice(CombatInstance battle)
{
    private readonly List<CombatantSaveData> m_team =
    [
        .. (battle.InitInfo.PlayerTeam?.CombatantIDs ?? []).Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>()
            .Where(hero => !hero.IsMercenary),
    ];

    private static GameSession Session => GameManager.Session;

    /// <summary>All fought at the same level, whatever their own.</summary>
    private bool IsLevelFixed => battle.InitInfo.PlayerOverrideProgression is not null;

    /// <summary>Nothing helps as much as one more hero. Who was far weaker needs strength next, anybody else has missed something.</summary>
    /// <param name="comfort">What is left to say if nothing helps.</param>
    /// <returns>Where the player can do what the words speak of, if that is at a hero.</returns>
    public HeroPage? Tell(Label label, string comfort)
    {
        if (SuggestFillingTeam(label))
            return null;
        var wasWeaker = battle.CurrentEnemyTeam?.GetTeamPower(Session) > Odds.HOPELESS * battle.InitInfo.PlayerTeam?.GetTeamPower(Session);
        if (!wasWeaker && ExplainTrick(label))
            return null;
        if (SuggestUpgrade(label) is { } page)
            return page;
        if (Suggest(label, "BATTLE_HELP_HERO", FindStrongerHero()) is null && (!wasWeaker || !ExplainTrick(label)))
            label.SetText(FindGoodHeroes()?.m_description ?? comfort);
        return null;
    }

    /// <summary>Whom the player can raise now: if possible, somebody who fought.</summary>
    public HeroPage? FindUpgradableHero() =>
        m_team.Concat(Session.Combatants).FirstOrDefault(hero => !hero.IsMercenary && hero.CanBeUpgraded()) is { } hero
            ? new(hero.InventoryID)
            : null;

    /// <summary>Places were free, and somebody for them was at home.</summary>
    private bool SuggestFillingTeam(Label label)
    {
        var taken = battle.InitInfo.PlayerTeam?.Combatants.Count(hero => hero is not null) ?? 0;
        var free = battle.InitInfo.TeamCount * Session.GameSettings.m_maxTeamSize - taken;
        if (free <= 0 || HeroesAtHome().MaxBy(PowerOf) is not { } best)
            return false;
        label.SetText("BATTLE_HELP_ROOM", MadlibBlock.With("AMT", free).AddArg("NAME", NameOf(best)));
        return true;
    }

    /// <summary>
    /// What brings most comes first. A level is on the sheet's first tab; a better die is marked at the skill that can take it. During a climb
    /// of the tower heroes stay as they are.
    /// </summary>
    private HeroPage? SuggestUpgrade(Label label) => Session.IsTowerMode ? null
        : Suggest(label, "BATTLE_HELP_LEVEL", IsLevelFixed ? null : m_team.Find(hero => hero.CanBeUpgraded()))
        ?? Suggest(label, "BATTLE_HELP_GEAR", m_team.Find(hero => InventoryHelpers.HasBetterGear(hero, Session, SpareItems(hero))),
            CharacterSheetPanel.GEAR_TAB_NAME)
        ?? Suggest(label, "BATTLE_HELP_DIE", m_team.Find(hero => InventoryHelpers.HasBetterDie(hero, Session, SpareItems(hero))),
            CharacterSheetPanel.SKILLS_TAB_NAME);

    /// <summary>
    /// What a boss does that no other foe does. Of several tricks it is the one that the fight was the last to show, since that is how far the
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

    private static HeroPage? Suggest(Label label, LocalizationText text, CombatantSaveData? hero, string? tab = null)
    {
        if (hero is null)
            return null;
        label.SetText(text, MadlibBlock.With("NAME", NameOf(hero)));
        return new(hero.InventoryID, tab);
    }

    /// <summary>Who could have come as well, or instead of somebody.</summary>
    private IEnumerable<CombatantSaveData> HeroesAtHome()
    {
        // A team that the game has set up isn't the player's to change.
        if (m_team is [])
            return [];
        var allowed = TeamChoice.FindAllowedHeroes(battle.InitInfo, Session);
        return Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false } && !m_team.Contains(hero)
            && allowed?.Contains(hero.CombatantTID) != false && !(battle.InitInfo.HealthPersistsAcrossCombats && hero.m_remainingHealthPerc == 0));
    }

    private CombatantSaveData? FindStrongerHero() => HeroesAtHome().FirstOrDefault(hero => PowerOf(hero) > m_team.Min(PowerOf));

    /// <summary>Those who do well against these foes. Null while none of them waits at home.</summary>
    private RecommendedHeroSetTemplate? FindGoodHeroes() =>
        Session.Loader.LoadAsset<RecommendedHeroSetTemplate>(battle.InitInfo.RecommendedHeroesTID) is { } good
            && HeroesAtHome().Any(hero => good.Heroes.Contains(hero.CombatantTID)) ? good : null;

    private static LocalizationText? NameOf(CombatantSaveData hero) => hero.GetTemplate(Session.Loader)?.GetAvatarDisplayName();

    private static int PowerOf(CombatantSaveData hero) => hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power;

    /// <summary>What the hero could wear without taking it from somebody else.</summary>
    private static InventoryItemPowerCache SpareItems(CombatantSaveData hero)
    {
        var items = new InventoryItemPowerCache(Session);
        items.UpdateCache(Session.ItemSaveDatas.Where(item => !item.IsEquipped || item.EquippedToCombatant == hero.InventoryID));
        return items;
    }
}
